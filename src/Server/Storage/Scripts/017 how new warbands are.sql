-- How often its game had saved it. Of two states that is the newer in which this is higher.
ALTER TABLE warbands ADD COLUMN saves bigint NOT NULL DEFAULT 0; -- 0 if an older game has sent it
