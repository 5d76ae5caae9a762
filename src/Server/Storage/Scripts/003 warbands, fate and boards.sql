ALTER TABLE accounts ADD COLUMN reset_password text NOT NULL DEFAULT '';
ALTER TABLE accounts ADD COLUMN reset_until bigint NOT NULL DEFAULT 0;
ALTER TABLE accounts ADD COLUMN can_reduce integer NOT NULL DEFAULT 0; -- whether the wait for a free gift may still be shortened

CREATE TABLE failures (address text NOT NULL, at bigint NOT NULL);
CREATE INDEX failures_of_address ON failures (address, at);

CREATE TABLE blessings (
    account integer NOT NULL REFERENCES accounts,
    id text NOT NULL,
    until bigint NOT NULL,
    PRIMARY KEY (account, id)
);

-- Icons that an account was given, for one warband or (0) for all.
CREATE TABLE icons (
    account integer NOT NULL REFERENCES accounts,
    asset text NOT NULL,
    warband integer NOT NULL,
    PRIMARY KEY (account, asset, warband)
);

CREATE TABLE warbands (
    id SERIAL,
    account integer NOT NULL, -- 0 for the house's own
    name text NOT NULL,
    faction text NOT NULL,
    version integer NOT NULL,
    bundle integer NOT NULL, -- the content that it needs
    rating integer NOT NULL,
    power integer NOT NULL, -- as the server works it out; 0 if nobody can meet it
    holder text NOT NULL, -- the device that plays it
    was_taken integer NOT NULL DEFAULT 0, -- whether the holder took it from another device
    hash text NOT NULL,
    saved bigint NOT NULL
);
CREATE INDEX warbands_of_account ON warbands (account);
CREATE INDEX warbands_by_power ON warbands (version, power);

-- Apart, so that looking for warbands doesn't mean wading through them.
CREATE TABLE warband_texts (
    warband integer PRIMARY KEY,
    own BYTES NOT NULL, -- as it was sent
    offered BYTES NOT NULL -- as others get it
);

-- How battles went, by the word of who fought them. Only what was proven counts.
CREATE TABLE reports (
    id SERIAL,
    warband integer NOT NULL,
    opponent integer NOT NULL,
    timestamp bigint NOT NULL, -- of the device, which tells its reports apart
    received bigint NOT NULL,
    online integer NOT NULL,
    won integer NOT NULL,
    state integer NOT NULL DEFAULT 0, -- 0 waits for its proof, 1 proven, 2 refuted
    UNIQUE (warband, timestamp)
);
CREATE INDEX reports_by_state ON reports (state, id);

-- What a report is proven by; gone once that is done.
CREATE TABLE recordings (report integer PRIMARY KEY, recording BYTES NOT NULL);

-- Victories by board: a month such as 202603, or a tournament.
CREATE TABLE victories (
    board integer NOT NULL,
    warband integer NOT NULL,
    count integer NOT NULL,
    PRIMARY KEY (board, warband)
);
CREATE INDEX victories_by_count ON victories (board, count);

CREATE TABLE tournaments (
    id SERIAL,
    code text NOT NULL UNIQUE,
    max_power_entry integer NOT NULL,
    max_power integer NOT NULL,
    disable_ai integer NOT NULL,
    used bigint NOT NULL
);

CREATE TABLE members (
    id SERIAL,
    tournament integer NOT NULL REFERENCES tournaments,
    warband integer NOT NULL UNIQUE
);
CREATE INDEX members_of_tournament ON members (tournament);

CREATE TABLE news (id SERIAL, title text NOT NULL, text text NOT NULL, header_url text NOT NULL, posted bigint NOT NULL);
CREATE TABLE news_read (
    account integer NOT NULL REFERENCES accounts,
    news integer NOT NULL REFERENCES news,
    PRIMARY KEY (account, news)
);

INSERT INTO news (title, text, header_url, posted) VALUES
    ('The gate stands open', 'From today on other captains may meet your warband, and you theirs, even while they sleep. Nobody loses a warrior by being met.', '', 0),
    ('Fight a living captain', 'Whoever waits at the campaign''s table is offered to all who are free. Friends who share a word meet only each other.', '', 0),
    ('The board by the well', 'Victories are counted anew each month. Only battles that come out alike when they are fought again are chalked up.', '', 0),
    ('The temple remembers', 'One offering every twenty hours costs nothing, and the hand below the altar often gives some fate for it.', '', 0);
