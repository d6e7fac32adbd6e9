// The game as the guest of somebody's page.
import {mkdtemp, readFile, rm, writeFile} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {serve} from './server.mjs';
import {choice, hasAsked, inWorld, pause, picture, seesPicture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

export const HOSTED_TESTS = (build) => ({
  'web: the page and the game call each other; full screen and new windows take a click, keys and the wheel leave the page alone': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    await browser.open(`http://127.0.0.1:${server.address().port}/hosted`);
    const said = (line) => until(line, () => browser.lines.includes(line));
    for (const line of ['page.sum: "2é"', 'page.later: null', 'answer: ["late",{"a":[1]}]', 'page.bad: failed, RangeError',
      'page.missing: failed, TypeError', "alert('no'): failed, TypeError"]) await said(line);
    await until('it is withdrawn', () => browser.run("!('answer' in canvas)"));

    const scrolled = () => browser.run('scrollY');
    await browser.click(400, 200);
    await said('full screen: yes');
    await until('the canvas fills the screen', () => browser.run('canvas.clientWidth === innerWidth'));
    await browser.click(400, 200);
    await said('full screen: no');
    await until('the canvas is back', () => browser.run('canvas.width === canvas.clientWidth && canvas.height === 300'));
    await browser.run("canvas.parentNode.style.width = '500px'"); // the page may give it another place at any time
    await until('the canvas is as wide as its place', () => browser.run('canvas.width === 500'));
    await browser.resize(960, 640, 2); // a dense screen, where half a pixel of the page is one of the canvas
    for (const [width, size] of [['501px', '1002 x 600'], ['501.5px', '1003 x 600']]) {
      await browser.run(`canvas.parentNode.style.width = '${width}'`);
      await said('size: ' + size);
    }
    await browser.resize(960, 640);
    await browser.run("canvas.parentNode.style.width = ''");

    for (const [key, code] of [['Escape', 27], ['Enter', 13]])
      await browser.send('Input.dispatchKeyEvent', {type: 'keyDown', key, code: key, windowsVirtualKeyCode: code, autoRepeat: true});
    for (const [key, code] of [['F5', 116], [' ', 32], ['ArrowDown', 40]]) await browser.press(key, code);
    await said('key 40 up');
    if (browser.lines.includes('key 116 down')) throw new Error('the game has taken a key of the browser');
    if (browser.lines.some((line) => ['key 27 down', 'key 13 down'].includes(line))) throw new Error('a key that was pressed elsewhere, and is still held, counts as a new press');
    if (await scrolled()) throw new Error('a key of the game has scrolled the page');
    await browser.send('Input.dispatchMouseEvent', {type: 'mouseWheel', x: 400, y: 200, deltaX: 200, deltaY: 100});
    await said('wheel -1, -2 to the side');
    await until('the page scrolls', scrolled);

    await browser.run('scrollTo(0, 0)');
    await browser.click(150, 200);
    await until('a window of its own', async () =>
      (await browser.send('Target.getTargets')).targetInfos.some(({type, url}) => type === 'page' && url.endsWith('/good')));
    if (browser.errors.length) throw new Error(browser.errors.join('\n'));
  },

  'web: a finger that stops the page while it glides, or joins another one in scrolling it, presses nothing in the game': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    const says = (start) => browser.lines.some((line) => line.startsWith(start));
    const touch = (type, ...touchPoints) => browser.send('Input.dispatchTouchEvent', {type, touchPoints});
    await browser.becomeMobile(1024, 768);
    await browser.open(`http://127.0.0.1:${server.address().port}/hosted`);
    await until('the game', () => says('answer'));
    // A finger that stops the page is like any other one, but the browser does not let the page prevent anything.
    await browser.run(`for (const type of ['touchstart', 'touchend'])
      canvas.dispatchEvent(new TouchEvent(type, {changedTouches: [new Touch({identifier: 2, target: canvas, clientX: 500, clientY: 200})]}))`);
    // The browser does not always tell that a finger scrolls the page.
    await touch('touchStart', {id: 0, x: 500, y: 200});
    await browser.run('scrollTo(0, 10)');
    await touch('touchEnd');
    // Nor does the canvas move when two fingers want the page smaller than it can be.
    for (const [type, x] of [['touchStart', 0], ['touchMove', 15], ['touchMove', 30], ['touchMove', 45]])
      await touch(type, {id: 0, x: 400 + x, y: 200}, {id: 1, x: 600 - x, y: 200});
    await touch('touchEnd');
    await touch('touchStart', {id: 0, x: 300, y: 300});
    for (const y of [270, 240]) await touch('touchMove', {id: 0, x: 300, y});
    await touch('touchStart', {id: 0, x: 300, y: 240}, {id: 1, x: 500, y: 200});
    for (const y of [30, 60]) await touch('touchMove', {id: 0, x: 300, y: 240 - y}, {id: 1, x: 500, y: 200 - y});
    await touch('touchEnd');
    await seesPicture(browser);
    if (says('full screen')) throw new Error('the game was pressed');
    await until('a press that counts, beside a finger that scrolls nothing', async () => {
      await browser.run('scrollTo(0, 0)');
      await touch('touchStart', {id: 0, x: 500, y: 200}, {id: 1, x: 300, y: 200});
      await browser.run("dispatchEvent(new PointerEvent('pointercancel'))"); // Firefox says so as soon as one of two fingers stirs
      await touch('touchEnd');
      return says('full screen: yes');
    });
  },

  'web: in the page of another host, a new release comes by the second visit, however long the browser keeps files': async (browser) => {
    const old = join(build, 'tests/web'), folder = await mkdtemp(join(tmpdir(), 'release-'));
    const server = await serve([folder, old]);
    server.prependListener('request', (request, response) => response.setHeader('Last-Modified', new Date(0).toUTCString()));
    const visit = async () => {
      await browser.open(`http://127.0.0.1:${server.address().port}/hosted`);
      await until('the program', () => browser.run(hasAsked('.wasm?v=1')));
      return browser.run('self.isNew');
    };
    await visit();
    await writeFile(join(folder, 'platform_page.js'), 'isNew = true;' + await readFile(join(old, 'platform_page.js')));
    await until('the new release', visit, 30);
    await rm(folder, {recursive: true});
  },

  'web: the social network\'s page loads no more than the plain one, whatever its width; its member plays at once, in his language': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      for (const [width, ratio, most] of [[760, 2, 1650], [1400, 1, 1235]]) {
        await browser.send('Network.clearBrowserCache');
        await browser.resize(width, 900, ratio);
        const size = await choice(browser, world.address + 'friends.html');
        if (!(size > 0 && size <= most)) throw new Error(`${size} KB came, not at most ${most}`);
        await until('all that comes later', () => browser.run(hasAsked('GameLoaderLoop')));
      }
      await until('the lobby', () => visitor.isInLobby());
      await visitor.pressesUntil('German in the address', [[726, 21], [635, 130], [460, 280]], "location.search === '?language=de'"); // settings, languages, "DEUTSCH"
      await until('the game again, in German', () => browser.run(`Module.arguments.includes('--language=de') && ${hasAsked('/strings')}`));
      await visitor.visits(world.address + 'friends.html');
      await until('German again at the next visit', () => browser.run("Module.arguments.includes('--language=de')"));
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: whoever comes from the social network finds all that a page has to offer, in a narrow and in a wide one': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser), settings = [726, 21], house = settings; // which stands there in a game
      const asks = async (title, ...places) => {
        await visitor.isAsked(title, ...places);
        await visitor.answers('Close');
      };
      await visitor.visits(world.address + 'friends.html');
      const player = await visitor.account();
      await world.turnSwitch('player', {player, games: {8: 3}}); // of his games, one has a higher level
      for (const [width, other] of [[760, 699], [1400, 633]]) { // `other`: the choice that does not hold yet, at first the right one
        await browser.resize(width, 930);
        await visitor.visits(world.address + 'friends.html');
        await until('the lobby', () => visitor.isInLobby());
        await until('the portrait of a friend on the second page', () => browser.run(hasAsked('/nina/picture')));
        const friends = [30, 640, 500, 110], before = await visitor.lookAtLast(...friends);
        await picture(browser, `hosted-lobby-${width}`);
        await browser.run("canvas.parentNode.style.display = 'none'"); // to show another game, for instance
        await pause(500);
        await browser.run("canvas.parentNode.style.display = ''");
        await until('the game again, after the page has hidden it', async () => await visitor.look(...friends) === before);
        const news = [230, 607, 500, 20], firstLine = await visitor.look(...news);

        for (const [title, x] of [['Terms of Use', 271], ['Privacy Policy', 334], ['Legal Notices', 397]]) await asks(title, [x, 769]);
        await asks('Another game', [655, 108]); // "TO THE SLOTS"
        await visitor.pressesUntil('the page is liked', [[672, 21]], 'isLiked');
        await visitor.opens('his own card', [[699, 21]], [736, 147]);
        await visitor.opens('a friend\'s card', [[90, 695]], [736, 147]);
        await visitor.opens('help', [settings, [635, 155]], [696, 130]);

        await visitor.press(...settings);
        await visitor.changes('the sound is switched', [568, 40, 164, 30], [other, 56]);
        await visitor.changes('the games in another order', [370, 180, 90, 80], [other, 97]);
        await visitor.press(380, 590); // beside the settings
        await until('other news', async () => await visitor.look(...news) !== firstLine);

        await visitor.opensGame();
        await picture(browser, `hosted-table-${width}`);
        await asks('Terms of Use', [271, 819]); // where it stands in a game
        await visitor.pressesUntil('the whole screen', [[699, 21]], 'document.fullscreenElement !== null');
        await browser.run('document.exitFullscreen()');
        await pause(1000);
        await asks('Terms of Use', [271, 819]);
        for (const [what, place] of [['"CASH OUT"', [701, 629]], ['the logo', [76, 21]], ['the house', house]]) {
          await visitor.opensGame();
          await visitor.pressesUntil('the lobby again, by ' + what, [place], () => visitor.isInLobby());
        }
        await visitor.opensGame();
        await asks('Another game', [550, 21]); // "Slots"
      }
      // At last, since the friend soon joins, and then a popup lies on the game.
      await visitor.pressesUntil('an invitation', [[606, 745]], "dialog.open && !!dialog.querySelector('[name=to]')");
      await browser.run("dialog.querySelector('[name=to]').click()");
      await visitor.answers('Send');
      await until('it is reported', () => browser.run(hasAsked('inviteFriends')));
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: at a table in a page the keys play, and between two lines of the news nothing is drawn': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser), bet = [238, 540, 54, 34], fifthCard = [622, 330, 120, 170];
      await browser.resize(760, 930);
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      if (await browser.run('document.activeElement !== canvas')) throw new Error('before the first click, keys go past the game');
      await world.turnSwitch('player', {player: await visitor.account(), cards: [0, 13, 26, 39, 5]}); // four of a kind
      await visitor.opensGame();
      await pause(2000);
      await visitor.isAsked('Terms of Use', [271, 819]);
      await visitor.answers('Close'); // which gives the keys back to the game

      await browser.run(`frames = [], ask = requestAnimationFrame;
        requestAnimationFrame = (call) => { frames.push(performance.now()); return ask(call); }`);
      await until('a rest of three seconds between two frames', () => browser.run('frames.some((time, i) => time - frames[i - 1] > 3000)'));

      const presses = async (key, code, what, area, isAsBefore) => {
        const before = await visitor.look(...area);
        await browser.press(key, code);
        await until(what, async () => isAsBefore ? await visitor.look(...area) === isAsBefore : await visitor.look(...area) !== before);
        return before;
      };
      const lowBet = await presses('ArrowRight', 39, 'a higher bet', bet);
      await presses('ArrowLeft', 37, 'the lower bet', bet, lowBet);
      await browser.press(' ', 32);
      await until('cards to hold', () => visitor.canPress(83, 420));
      await visitor.lookAtLast(...fifthCard);
      const free = await presses('5', 53, 'a held card', fifthCard);
      await presses('5', 101, 'the same card, free again', fifthCard, free); // on the number pad
      await browser.press(' ', 32);
      await until('the draw', async () => !await visitor.canPress(83, 420));
      await until('a higher card to be picked', async () => {
        await browser.press('Enter', 13); // as soon as the win may be doubled
        await pause(500);
        return visitor.canPress(232, 420);
      });
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: news and pictures reach the social network, and its page opens beside the game': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      const shares = async (what, places, fits) => visitor.pressesUntil(what, places, async () => (await world.turnSwitch('social', {})).shared.some(fits));
      await browser.resize(1400, 900, 2);
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      await visitor.isAsked('Share with your friends', [171, 617]);
      await visitor.answers('Share');
      await shares('his level', [], ({name}) => name?.includes('level 1'));
      await visitor.opensGame();
      await visitor.pressesUntil('a picture to share', [[188, 667]], () => visitor.canPress(314, 623)); // "Share"
      await seesPicture(browser);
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
