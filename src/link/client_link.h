#pragma once
#include "link/connection_handler.h"
#include "model/preprocessor.h"

// The client's end of the line to the game server, and what has come over it.
struct ClientLink {
    ClientLink(Loop& loop, Network& network)
        : model(loop)
        , preprocessor(model, loop.clock())
        , serverLink(network)
        , transactionHandler(loop, serverLink, types)
        , connectionHandler(serverLink, transactionHandler, model.player)
    {
        preprocessor.addTypes(types);
    }

    Model model;
    MessageTypes types;
    Preprocessor preprocessor;
    ServerLink serverLink;
    TransactionHandler transactionHandler;
    ConnectionHandler connectionHandler;
};
