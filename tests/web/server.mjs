// A small web server for the tests of pages: the files of some folders, answers that go wrong, and a WebSocket.
import {createHash} from 'node:crypto';
import {readFile} from 'node:fs/promises';
import {createServer} from 'node:http';
import {extname, join} from 'node:path';

const TYPES = {'.html': 'text/html', '.css': 'text/css', '.js': 'text/javascript', '.wasm': 'application/wasm'};

// A page with a game in it, which cannot be seen whole at once.
const HOST = `<!doctype html><link rel="icon" href="data:,"><body style="margin: 0">
  <div style="height: 300px; margin: 50px 100px"><canvas id="canvas"></canvas></div>
  <p style="height: 2000px">
  <script>
    window.page = {
      sum: (a, b) => a + b,
      later: async (id) => { setTimeout(() => canvas[id]('late', {a: [1]})); },
      bad: () => { throw new RangeError('a secret'); },
    };
    var Module = {arguments: ['--hosted', '--server=' + location.origin + '/']};
  </script>
  <script src="platform_page.js"></script>`;

const ANSWERS = {
  '/good': (request, response) => response.end('good'),
  '/missing': (request, response) => response.writeHead(404).end('no such card'),
  '/cut': (request, response) => response.writeHead(200, {'Content-Length': 100}).write('half', () => response.destroy()),
  '/silent': () => {},
  '/large': (request, response) => response.end('x'.repeat(1001)),
  '/hosted': (request, response) => response.writeHead(200, {'Content-Type': 'text/html'}).end(HOST),
  '/echo': async (request, response) => {
    const body = [];
    for await (const piece of request) body.push(piece);
    response.end(`${request.method} ${request.headers['x-name']} ${Buffer.concat(body)}`);
  },
};

// Sends the first frame back in two, then closes. Frames here are shorter than 126 bytes.
function echoFrame(request, socket) {
  const key = createHash('sha1').update(request.headers['sec-websocket-key'] + '258EAFA5-E914-47DA-95CA-C5AB0DC85B11').digest('base64');
  socket.write(`HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: ${key}\r\n\r\n`);
  socket.on('error', () => {}).once('data', (data) => {
    const mask = data.subarray(2, 6);
    const text = data.subarray(6, 6 + (data[1] & 127)).map((byte, i) => byte ^ mask[i % 4]);
    for (const part of [text.subarray(0, 2), text.subarray(2)]) socket.write(Buffer.from([0x82, part.length, ...part]));
    socket.end(Buffer.from([0x88, 0]));
  });
}

export async function serve(folders) {
  const server = createServer(async (request, response) => {
    const path = new URL(request.url, 'http://page').pathname.replace(/\/$/, '/index.html');
    if (ANSWERS[path]) return ANSWERS[path](request, response);
    for (const folder of folders) {
      const body = await readFile(join(folder, path)).catch(() => null);
      if (body) return response.writeHead(200, {'Content-Type': TYPES[extname(path)] ?? 'application/octet-stream'}).end(body);
    }
    response.writeHead(404).end();
  });
  server.on('upgrade', echoFrame);
  await new Promise((ready) => server.listen(0, '127.0.0.1', ready));
  return server;
}
