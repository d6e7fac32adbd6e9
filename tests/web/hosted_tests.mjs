// The game as the guest of somebody's page.
import {join} from 'node:path';
import {serve} from './server.mjs';
import {choice, hasAsked, inWorld, pause, picture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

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

  'web: the social network\'s page loads no more than the plain one, whatever its width; its member plays at once, in his language': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      for (const [width, ratio, most] of [[760, 2, 3300], [1400, 1, 1800]]) {
        await browser.send('Network.clearBrowserCache');
        await browser.resize(width, 900, ratio);
        const size = await choice(browser, world.address + 'friends.html');
        if (!(size > 0 && size <= most)) throw new Error(`${size} KB came, not at most ${most}`);
        await until('all that comes later', () => browser.run(hasAsked('GameLoaderLoop')));
      }
      await until('the lobby', () => visitor.isInLobby());
      await visitor.brings('German in the address', [[726, 21], [635, 130], [460, 280]], "location.search === '?language=de'"); // settings, languages, "DEUTSCH"
      await until('the game again, in German', () => browser.run(`Module.arguments.includes('--language=de') && ${hasAsked('/strings')}`));
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: whoever comes from the social network finds all that a page has to offer, in a narrow and in a wide one': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser), settings = [726, 21];
      const asks = async (title, ...places) => {
        await visitor.isAsked(title, ...places);
        await visitor.answers('Close');
      };
      for (const width of [760, 1400]) {
        await browser.resize(width, 900, 1);
        await visitor.visits(world.address + 'friends.html');
        const player = await visitor.account();
        await until('the lobby', () => visitor.isInLobby());
        await pause(2000);
        await picture(browser, `hosted-lobby-${width}`);
        const news = [230, 607, 500, 20], firstLine = await visitor.look(...news);

        for (const [title, x] of [['Terms of Use', 271], ['Privacy Policy', 334], ['Legal Notices', 397]]) await asks(title, [x, 769]);
        await asks('Another game', [655, 108]); // "TO THE SLOTS"
        await visitor.brings('an invitation', [[606, 695]], "dialog.open && !!dialog.querySelector('[name=to]')");
        await browser.run("dialog.querySelector('[name=to]').click()");
        await visitor.answers('Send');
        await until('it is reported', () => browser.run(hasAsked('inviteFriends')));
        await visitor.brings('the page is liked', [[672, 21]], 'isLiked');
        await visitor.opens('his own card', [[699, 21]], [736, 147]);
        await visitor.opens('a friend\'s card', [[90, 695]], [736, 147]);
        await visitor.opens('help', [settings, [635, 155]], [696, 130]);

        await visitor.press(...settings);
        const isSecond = width === 1400; // the sound is off since the first time, and one game has a higher level
        await visitor.changes('the sound is switched', [580, 40, 150, 30], () => visitor.press(isSecond ? 633 : 699, 56));
        if (isSecond) await visitor.changes('another order', [60, 170, 500, 300], () => visitor.press(699, 97)); // "BY NAME"
        await world.turnSwitch('player', {player, games: {8: 3}});
        await visitor.press(380, 590); // beside the settings
        await until('other news', async () => await visitor.look(...news) !== firstLine);

        await visitor.opensGame();
        await picture(browser, `hosted-table-${width}`);
        await asks('Terms of Use', [271, 819]); // where it stands in a game
        await visitor.brings('the whole screen', [[699, 21]], 'document.fullscreenElement !== null');
        await browser.run('document.exitFullscreen()');
        await pause(1000);
        await asks('Terms of Use', [271, 819]);
        await visitor.brings('the lobby again, by "CASH OUT"', [[701, 629]], () => visitor.isInLobby());
        if (!isSecond) continue;
        for (const place of [[76, 21], settings]) { // the logo; the house, where the settings are in the lobby
          await visitor.opensGame();
          await visitor.brings('the lobby again', [place], () => visitor.isInLobby());
        }
        await visitor.opensGame();
        await browser.press(' ', 32); // deals
        await until('cards to hold', () => visitor.isHandOver(83, 420));
      }
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: news and pictures reach the social network, and its page opens beside the game': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      const shares = async (what, places, fits) => visitor.brings(what, places, async () => (await world.turnSwitch('social', {})).shared.some(fits));
      await browser.resize(1400, 900, 2);
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      await shares('his level', [[171, 617]], ({name}) => name?.includes('level 1'));
      await visitor.opensGame();
      await visitor.brings('a picture to share', [[188, 667]], () => visitor.isHandOver(314, 623)); // "Share"
      await visitor.press(380, 530);
      await browser.insert('Größe');
      await shares('the table', [[314, 623]], ({message, width}) => message === 'Größe' && width === 1520);

      const pages = async () => (await browser.send('Target.getTargets')).targetInfos.filter(({type}) => type === 'page');
      const known = (await pages()).map(({targetId}) => targetId);
      await visitor.press(80, 667); // "Fan page"
      await until('a window for the fan page', async () => (await pages()).some(({targetId}) => !known.includes(targetId)));
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
});
