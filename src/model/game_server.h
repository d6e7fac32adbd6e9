#pragma once
#include "model/connection_handler.h"
#include "model/preprocessor.h"

// The game server as the client knows it: what it has told, and the way to it.
struct GameServer {
    GameServer(Loop& loop, Network& network)
        : model(loop)
        , preprocessor(model)
        , link(network)
        , transactions(loop, link, types)
        , connection(link, transactions, model.player)
    {
        preprocessor.addTypes(types);
    }

    Model model;
    MessageTypes types; // other families of messages add theirs before the first login
    Preprocessor preprocessor;
    ServerLink link;
    TransactionHandler transactions;
    ConnectionHandler connection;
};
