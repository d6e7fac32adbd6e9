// The practice server with the page, on a loopback address of its own.
import {spawn} from 'node:child_process';
import {mkdtemp, rm} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';

let worlds = 0; // of this process

export class PracticeWorld {
  #server;
  #folder;

  static async start() {
    const world = new PracticeWorld();
    const host = `127.${1 + (process.pid >> 8) % 250}.${process.pid % 256}.${3 + worlds++}`;
    world.address = `http://${host}:8080/`;
    world.#folder = await mkdtemp(join(tmpdir(), 'practice-'));
    world.#server = spawn('build/test/practice/practice_server',
      ['--http', `${host}:8080`, '--game', `${host}:9899`, '--data', join(world.#folder, 'server.sqlite'), '--switches'],
      {stdio: ['ignore', 'pipe', 'inherit']});
    await new Promise((ready, fail) => {
      world.#server.stdout.once('data', ready);
      world.#server.once('exit', (status, signal) => fail(new Error(`the practice server has ended: ${signal ?? status}`)));
    });
    return world;
  }

  async turnSwitch(name, wishes) {
    const reply = await fetch(`${this.address}practice/${name}`, {method: 'POST', body: JSON.stringify(wishes)});
    if (!reply.ok) throw new Error(`the switch "${name}" answers ${await reply.text()}`);
    return reply.json();
  }

  async end() {
    const ended = new Promise((done) => this.#server.once('exit', done));
    this.#server.kill();
    await ended;
    await rm(this.#folder, {recursive: true});
  }
}
