// ./play, as a person types it.
import {spawn} from 'node:child_process';
import {mkdtemp, rm} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {hasAsked, until} from './steps.mjs';

export const PLAY_TESTS = {
  'web: ./play opens the game, ./play --web a page, and their practice server ends with them': async (browser) => {
    const home = await mkdtemp(join(tmpdir(), 'home-')), started = [];
    const env = {...process.env, SDL_VIDEODRIVER: 'offscreen', SDL_AUDIODRIVER: 'dummy',
      XDG_DATA_HOME: join(home, 'data'), XDG_CACHE_HOME: join(home, 'cache')};
    // Gives what ./play has said, up to `word`.
    const play = async (word, ...options) => {
      const child = spawn('./play', options, {env, stdio: ['ignore', 'pipe', 'pipe']});
      started.push(child);
      let text = '';
      for (const output of [child.stdout, child.stderr]) output.on('data', (part) => { text += part; });
      await until(word, () => {
        if (child.exitCode !== null || child.signalCode) throw new Error(`./play has ended:\n${text}`);
        return text.includes(word);
      });
      return text;
    };
    let address;
    try {
      await play('completeInit', '--log=info');
      [address] = (await play('portal.html', '--web')).match(/http:\S+/);
      await browser.open(address);
      await until('the account choice', () => browser.run(hasAsked('/Click.mp3')));
    } finally {
      for (const child of started) child.kill();
    }
    // A server that ends in the middle of a request may never answer it.
    await until('no server', () => fetch(address, {signal: AbortSignal.timeout(1000)}).then(() => false, ({name}) => name !== 'TimeoutError'));
    await rm(home, {recursive: true});
  },
};
