CREATE TABLE accounts (
    id SERIAL,
    address text NOT NULL UNIQUE, -- in small letters
    name text NOT NULL,
    password text NOT NULL, -- salted and hashed
    created bigint NOT NULL, -- all times are seconds since 1970
    fate integer NOT NULL CHECK (fate >= 0),
    permissions integer NOT NULL DEFAULT 0
);

-- Only digests: whoever reads this file can't act for anybody.
CREATE TABLE tokens (
    digest text PRIMARY KEY,
    account integer NOT NULL REFERENCES accounts,
    used bigint NOT NULL
);
CREATE INDEX tokens_of_account ON tokens (account);

-- Each installation of the game has a name for each account that is played there.
CREATE TABLE devices (
    name text PRIMARY KEY,
    account integer NOT NULL REFERENCES accounts,
    installation text NOT NULL,
    UNIQUE (account, installation)
);

-- What was answered to a change, in case that the answer was lost and the question comes again.
CREATE TABLE replies (
    account integer NOT NULL REFERENCES accounts,
    request text NOT NULL,
    given bigint NOT NULL,
    reply text NOT NULL,
    PRIMARY KEY (account, request)
);
CREATE INDEX replies_by_age ON replies (given);
