// The practice server on a loopback address of its own, giving out a page that looks for it there.
import {spawn} from 'node:child_process';
import {mkdtemp, readFile, readdir, rm, symlink, writeFile} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join, resolve} from 'node:path';

const USUAL = '127.0.0.1:8080';

export class PracticeWorld {
  #server;
  #folder;

  static async start(build) {
    const world = new PracticeWorld();
    const host = `127.0.${1 + Math.floor(process.pid / 9) % 9}.${1 + process.pid % 9}`;
    world.address = `http://${host}:8080/`;
    const folder = world.#folder = await mkdtemp(join(tmpdir(), 'practice-'));
    for (const name of await readdir('build/remote')) await symlink(resolve('build/remote', name), join(folder, name));

    // The packaged address stands in the page's data; a new one of the same length leaves all else in its place.
    const data = await readFile(join(build, 'src/videopoker.data'));
    const place = data.indexOf(USUAL);
    if (place < 0) throw new Error(`the packaged configuration does not name ${USUAL}`);
    data.write(`${host}:8080`, place, 'latin1');
    await writeFile(join(folder, 'videopoker.data'), data);

    world.#server = spawn('build/test/practice/practice_server',
      ['--http', `${host}:8080`, '--game', `${host}:9899`, '--data', join(folder, 'server.sqlite'), '--files', folder],
      {stdio: ['ignore', 'pipe', 'inherit']});
    await new Promise((ready, fail) => {
      world.#server.stdout.once('data', ready);
      world.#server.once('exit', (status, signal) => fail(new Error(`the practice server has ended: ${signal ?? status}`)));
    });
    return world;
  }

  async end() {
    const ended = new Promise((done) => this.#server.once('exit', done));
    this.#server.kill();
    await ended;
    await rm(this.#folder, {recursive: true});
  }
}
