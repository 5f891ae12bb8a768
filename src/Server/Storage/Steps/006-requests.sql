-- Nearly every request is new. To see that, a player's last answers themselves, which are long, need not be read.
CREATE INDEX replies_request ON replies (place, request);
