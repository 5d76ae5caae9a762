ALTER TABLE warbands ADD COLUMN examined integer NOT NULL DEFAULT 0; -- with which content it was made fit for others
CREATE INDEX warbands_by_examined ON warbands (examined);
