-- What may be done only so often from one place, each time that it was done. It counts for a while.
CREATE TABLE tallies (deed text NOT NULL, origin text NOT NULL, until bigint NOT NULL);
CREATE INDEX tallies_of_origin ON tallies (deed, origin, until);
DROP TABLE failures;
DROP TABLE newcomers;

ALTER TABLE tokens ADD COLUMN device text NOT NULL DEFAULT ''; -- the digest of the number that the device got at its first sign-in
