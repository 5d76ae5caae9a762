-- "examined" holds a number for the rules by which a warband was made fit for others, so nobody need ask for those of all.
ALTER TABLE seals DROP COLUMN rules;
DROP INDEX warbands_by_examined;
