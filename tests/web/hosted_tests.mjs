// The game as the guest of somebody's page.
import {join} from 'node:path';
import {serve} from './server.mjs';
import {choice, hasAsked, inWorld, pause, picture, until} from './steps.mjs';

export const HOSTED_TESTS = (build) => ({
  'web: the page and the game call each other; full screen and new windows take a click, keys and the wheel leave the page alone': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    await browser.open(`http://127.0.0.1:${server.address().port}/hosted`);
    const said = (line) => until(line, () => browser.lines.includes(line), 20);
    for (const line of ['page.sum: "2é"', 'page.later: null', 'answer: ["late",{"a":[1]}]', 'page.bad: failed, RangeError',
      'page.missing: failed, TypeError', "alert('no'): failed, TypeError"]) await said(line);
    await until('it is withdrawn', () => browser.run("!('answer' in canvas)"));

    const scrolled = () => browser.run('scrollY');
    await browser.run("canvas.addEventListener('pointerdown', () => canvas.focus())");
    await browser.click(400, 200);
    await said('full screen: yes');
    await until('the canvas fills the screen', () => browser.run('canvas.clientWidth === innerWidth'));
    await browser.click(400, 200);
    await said('full screen: no');
    await until('the canvas is back', () => browser.run('canvas.width === canvas.clientWidth && canvas.height === 300'));

    for (const [key, code] of [['F5', 116], [' ', 32], ['ArrowDown', 40]]) await browser.press(key, code);
    await said('key 40 up');
    if (browser.lines.includes('key 116 down')) throw new Error('the game has taken a key of the browser');
    if (await scrolled()) throw new Error('a key of the game has scrolled the page');
    await browser.send('Input.dispatchMouseEvent', {type: 'mouseWheel', x: 400, y: 200, deltaX: 0, deltaY: 100});
    await said('wheel -1');
    await until('the page scrolls', scrolled, 10);

    await browser.run('scrollTo(0, 0)');
    await browser.click(150, 200);
    await until('a window of its own', async () =>
      (await browser.send('Target.getTargets')).targetInfos.some(({type, url}) => type === 'page' && url.endsWith('/good')), 20);
    if (browser.errors.length) throw new Error(browser.errors.join('\n'));
  },

  'web: the practice page loads no more than the plain one, whatever its width; a guest gets in, and changes the language': (browser) =>
    inWorld(async (world) => {
      for (const [width, ratio, most] of [[760, 2, 3300], [1400, 1, 1800]]) {
        await browser.send('Network.clearBrowserCache');
        await browser.resize(width, 900, ratio);
        const size = await choice(browser, world.address + 'page.html');
        if (!(size > 0 && size <= most)) throw new Error(`${size} KB came, not at most ${most}`);
        await until('all that comes later', () => browser.run(hasAsked('GameLoaderLoop')));
      }
      const cursorAt = async (x, y) => {
        await browser.send('Input.dispatchMouseEvent', {type: 'mouseMoved', x, y});
        return browser.run('canvas.style.cursor');
      };
      await until('a hand over the guest account', async () => await cursorAt(853, 481) === 'pointer');
      await until('none beside it', async () => await cursorAt(1300, 481) !== 'pointer');
      await until('a guest who is in', async () => {
        await browser.click(853, 481); // "Log in with a guest account"
        await pause(500);
        await browser.click(693, 602); // "OK"
        return browser.run(hasAsked('accountId='));
      });
      await pause(1000);
      await picture(browser, 'hosted');

      const press = async (right, down) => { // of the upper middle of the game
        const place = await browser.run('(({x, y, width}) => ({x: x + width / 2, y}))(canvas.getBoundingClientRect())');
        await browser.click(place.x + right, place.y + down);
        await pause(500);
      };
      await until('German in the address', async () => {
        await press(346, 21); // settings
        await press(255, 130); // languages
        await picture(browser, 'hosted-menu');
        await press(80, 280); // "DEUTSCH"
        await pause(1000);
        return browser.run("location.search === '?language=de'");
      });
      await until('the game again, in German', () => browser.run(`Module.arguments.includes('--language=de') && ${hasAsked('/strings')}`));
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
});
