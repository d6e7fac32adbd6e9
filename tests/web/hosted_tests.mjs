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
        const size = await choice(browser, world.address + 'friends.html');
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
      for (const [title, down] of [['Password', 179], ['Log out', 205]]) {
        await until(title, async () => {
          await press(346, 21); // settings
          await press(255, down);
          return browser.run(`dialog.open && dialog.querySelector('h2').textContent === '${title}'`);
        });
        await browser.run('dialog.close()');
        await press(0, 590); // beside the settings
      }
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

  'web: whoever comes from the social network finds all that a page has to offer, in a narrow and in a wide one': (browser) =>
    inWorld(async (world) => {
      for (const width of [760, 1400]) {
        await browser.resize(width, 900, 1);
        await choice(browser, world.address + 'friends.html'); // or the lobby, where he has been in before
        // All contents stand in a column of 760 pixels.
        const column = () => browser.run('(({x, y, width}) => ({x: x + width / 2 - 380, y}))(canvas.getBoundingClientRect())');
        const press = async (x, y) => {
          const place = await column();
          await browser.click(place.x + x, place.y + y);
          await pause(700);
        };
        // All of them in turn, until it is so: a slow machine may miss one.
        const brings = (what, places, condition) => until(what, async () => {
          for (const place of places) await press(...place);
          return typeof condition === 'string' ? browser.run(condition) : condition();
        });
        const isHandOver = async (x, y) => {
          const place = await column();
          for (const step of [1, 0]) // a pointer that stands still tells nothing
            await browser.send('Input.dispatchMouseEvent', {type: 'mouseMoved', x: place.x + x + step, y: place.y + y});
          return await browser.run('canvas.style.cursor') === 'pointer';
        };
        // A window of the game's own covers the first game, until its cross is pressed.
        const isFree = () => isHandOver(160, 230);
        const opens = async (what, places, cross) => {
          await until('the lobby', isFree);
          await brings(what, places, async () => !await isFree());
          await brings(what + ' has gone', [cross], isFree);
        };
        const opensGame = () => brings('a table', [[600, 400]], () => isHandOver(685, 565)); // "JACKS OR BETTER", until "DEAL"
        // A dialog of the page's own; another press would reach nothing below it.
        const asks = async (title, ...places) => {
          await brings(title, places, `dialog.open && dialog.querySelector('h2').textContent === '${title}'`);
          await browser.run('dialog.close()');
        };

        if (width === 760) await brings('the player is in', [[227, 441]], hasAsked('accountId=')); // "Log in with Friends Network"
        else await until('the player is in', () => browser.run(hasAsked('accountId=')));
        await pause(3000);
        await picture(browser, `hosted-lobby-${width}`);
        await asks('Terms of Use', [271, 769]);
        await asks('Privacy Policy', [334, 769]);
        await asks('Legal Notices', [397, 769]);
        await asks('Another game', [655, 108]); // "TO THE SLOTS"
        await brings('an invitation', [[606, 695]], "dialog.open && !dialog.querySelector('[value=send]').hidden");
        await browser.run("dialog.querySelector('input').click(), dialog.querySelector('[value=send]').click()");
        await until('it is reported', () => browser.run(hasAsked('inviteFriends')));
        await brings('the page is liked', [[672, 21]], 'isLiked');
        await opens('his own card', [[699, 21]], [736, 147]);
        await opens('a friend\'s card', [[90, 695]], [736, 147]);
        const settings = [726, 21];
        await opens('help', [settings, [635, 155]], [696, 130]);
        await asks('Log out', settings, [635, 180]);
        await press(380, 590); // beside the settings
        await brings('the store', [[322, 21]], hasAsked('OnStoreOpen'));
        await until('its packages', () => browser.run(hasAsked('package_4')));
        await pause(1500);
        await picture(browser, `hosted-store-${width}`);
        await browser.press('Escape', 27);
        await pause(700);

        await opensGame();
        await picture(browser, `hosted-table-${width}`);
        await asks('Terms of Use', [271, 819]); // where it stands in a game
        await brings('the whole screen', [[699, 21]], 'document.fullscreenElement !== null');
        await browser.run('document.exitFullscreen()');
        await pause(1000);
        await asks('Terms of Use', [271, 819]);
        await brings('the lobby again', [[701, 629]], isFree); // "CASH OUT"

        const pages = async () => (await browser.send('Target.getTargets')).targetInfos.filter(({type}) => type === 'page');
        const known = (await pages()).map(({targetId}) => targetId), isNew = ({targetId}) => !known.includes(targetId);
        await press(80, 617); // "Fan page"
        await until('a window for the fan page', async () => (await pages()).some(isNew));
        for (const {targetId} of (await pages()).filter(isNew)) await browser.send('Target.closeTarget', {targetId});
        await browser.send('Page.bringToFront');
        if (width === 760) continue;
        await opensGame();
        await browser.press(' ', 32); // deals
        await until('cards to hold', () => isHandOver(83, 420));
      }
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
});
