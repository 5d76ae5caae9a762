ALTER TABLE warbands ADD COLUMN shown_name text NOT NULL DEFAULT ''; -- given by the operator in place of its own
