-- Matches between two players who are there at the same time.
CREATE TABLE live_matches (
    id text PRIMARY KEY,
    creator integer NOT NULL REFERENCES accounts,
    joiner integer NOT NULL REFERENCES accounts,
    mission text NOT NULL, -- as the creator sees it, with his warband as the opponent
    joiners_warband text NOT NULL,
    begun bigint NOT NULL,
    ended bigint NOT NULL DEFAULT 0,
    fate text NOT NULL DEFAULT '' -- "fought", or "left by" and the side; empty while it is fought
);

-- What each side did: the creator is 0.
CREATE TABLE live_deeds (
    live_match text NOT NULL REFERENCES live_matches,
    side integer NOT NULL,
    deeds text NOT NULL, -- a list of messages, in their order
    PRIMARY KEY (live_match, side)
);
