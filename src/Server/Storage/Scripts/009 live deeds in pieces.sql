-- What was done late in a match is added to the rest, and not all of it written anew.
ALTER TABLE live_deeds RENAME TO whole_deeds;
CREATE TABLE live_deeds (
    live_match text NOT NULL REFERENCES live_matches,
    side integer NOT NULL,
    first integer NOT NULL, -- how many deeds were before those of this piece
    packed BYTES, -- a list of messages, in their order
    deeds text NOT NULL DEFAULT '', -- the same as older servers wrote it
    PRIMARY KEY (live_match, side, first)
);
INSERT INTO live_deeds (live_match, side, first, deeds) SELECT live_match, side, 0, deeds FROM whole_deeds;
DROP TABLE whole_deeds;
