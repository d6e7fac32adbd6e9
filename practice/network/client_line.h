#pragma once
#include <boost/asio/async_result.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/beast/core/role.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <functional>
#include <memory>
#include <vector>

namespace boost::asio::ssl {
class context;
}

namespace practice {
// A client's connection, encrypted or not. Boost can use it like one of its own streams. Boost's templates are compiled again
// for each type of stream and of handler, which took more than a minute. This class shows them a single type of stream, and
// hides the types of the handlers from the socket.
class ClientLine {
public:
    explicit ClientLine(boost::asio::ip::tcp::socket socket);
    ClientLine(ClientLine&&) noexcept;
    ~ClientLine();

    // From now on the client speaks TLS. `begun` holds the encrypted bytes that have come already.
    boost::asio::awaitable<void> encrypt(boost::asio::ssl::context& encryption, boost::asio::const_buffer begun);

    // What Boost expects of a stream
    using next_layer_type = boost::beast::tcp_stream;
    using executor_type = next_layer_type::executor_type;
    next_layer_type& next_layer() { return *m_socket; }
    executor_type get_executor() { return m_socket->get_executor(); }
    template <class Buffers, class Token> auto async_read_some(const Buffers& buffers, Token&& token)
    {
        return boost::asio::async_initiate<Token, void(Error, std::size_t)>(
            [this](auto handler, auto places) { read(places, hidden(std::move(handler))); }, token,
            placesOf<boost::asio::mutable_buffer>(buffers));
    }
    template <class Buffers, class Token> auto async_write_some(const Buffers& buffers, Token&& token)
    {
        return boost::asio::async_initiate<Token, void(Error, std::size_t)>(
            [this](auto handler, auto places) { write(places, hidden(std::move(handler))); }, token,
            placesOf<boost::asio::const_buffer>(buffers));
    }
    template <class Handler> friend void async_teardown(boost::beast::role_type role, ClientLine& line, Handler handler)
    {
        line.tearDown(role, hidden([handler = std::move(handler)](Error error, std::size_t) mutable { handler(error); }));
    }

private:
    using Error = boost::system::error_code;
    using Done = std::function<void(Error, std::size_t)>;
    struct Encrypted;

    template <class Place, class Buffers> static std::vector<Place> placesOf(const Buffers& buffers)
    {
        return {boost::asio::buffer_sequence_begin(buffers), boost::asio::buffer_sequence_end(buffers)};
    }
    // A std::function copies what it holds, and a handler cannot be copied.
    template <class Handler> static Done hidden(Handler handler)
    {
        return
            [handler = std::make_shared<Handler>(std::move(handler))](Error error, std::size_t size) { (*handler)(error, size); };
    }
    void read(const std::vector<boost::asio::mutable_buffer>& places, Done done);
    void write(const std::vector<boost::asio::const_buffer>& places, Done done);
    void tearDown(boost::beast::role_type role, Done done);

    std::unique_ptr<boost::beast::tcp_stream> m_socket;
    std::unique_ptr<Encrypted> m_encrypted; // the same socket, through TLS
};
}
