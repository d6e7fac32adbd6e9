// A person before a page with the game in it. Places are those of the game's column, which is 760 wide; a narrower page shows
// all of it, but smaller.
import {pause, until} from './steps.mjs';

const LOBBY_TILE = [160, 230]; // the first game: whatever opens covers it

export class Visitor {
  constructor(browser, hasFinger = false) { // or a mouse
    this.browser = browser;
    this.hasFinger = hasFinger;
  }

  async visits(address) {
    await this.browser.open(address);
    await until('the page', () => this.browser.run("document.readyState === 'complete'"));
  }

  async place(x, y) {
    const game = await this.browser.run('(({x, y, width, height}) => ({x, y, width, height}))(canvas.getBoundingClientRect())');
    const scale = Math.min(game.width / 760, game.height / 830);
    return {x: game.x + game.width / 2 + (x - 380) * scale, y: game.y + game.height / 2 + (y - 415) * scale};
  }
  // The same, once it can be seen: he scrolls the page with his finger, wherever that lies on the game.
  async #reach(x, y) {
    const place = await this.place(x, y), room = await this.browser.run('({width: innerWidth, height: innerHeight})');
    const away = place.y - Math.min(Math.max(place.y, 20), room.height - 20);
    if (!this.hasFinger || !away) return place;
    const middle = room.height / 2, way = Math.min(Math.abs(away) + 30, middle - 20);
    await this.browser.drag({x: 30, y: middle}, {x: 30, y: middle - Math.sign(away) * way});
    const moved = await this.place(x, y);
    if (moved.y === place.y) throw new Error('the page does not scroll');
    return this.#reach(x, y);
  }

  async press(x, y) {
    const place = await this.#reach(x, y);
    await (this.hasFinger ? this.browser.tap(place.x, place.y) : this.browser.click(place.x, place.y));
    await pause(700);
  }

  // What stands there, to be compared with what stands there later. The mouse is elsewhere, since all lights up below it.
  async look(x, y, width, height) {
    const elsewhere = await this.#reach(600, 828);
    await this.browser.pointAt(elsewhere.x, elsewhere.y);
    return (await this.browser.screenshot({...await this.place(x, y), width, height, scale: 1})).toString('base64');
  }
  // The same, once nothing there has changed for two seconds.
  async lookAtLast(...area) {
    let last;
    await until('a place at rest', async () => {
      const before = last;
      await pause(2000);
      return before === (last = await this.look(...area));
    });
    return last;
  }
  async changes(what, area, place) {
    const before = await this.look(...area);
    await this.pressesUntil(what, [place], async () => await this.look(...area) !== before);
  }

  // Presses again only if a slow machine has missed the first press, since a second one would do the next thing.
  async presses(what, place, condition) {
    await until(what, async () => {
      await this.press(...place);
      return until(what, condition, 10).then(() => true, () => false);
    });
  }
  // Presses all of them in turn, until it is so: a slow machine may miss one.
  async pressesUntil(what, places, condition) {
    await until(what, async () => {
      for (const place of places) await this.press(...place);
      return typeof condition === 'string' ? this.browser.run(condition) : condition();
    });
  }

  async canPress(x, y) {
    const place = await this.#reach(x, y);
    return this.browser.canPressAt(place.x, place.y);
  }
  isInLobby() { return this.canPress(...LOBBY_TILE); }

  // A window of the game's own, until its cross is pressed.
  async opens(what, places, cross) {
    await until('the lobby', () => this.isInLobby());
    await this.pressesUntil(what, places, async () => !await this.isInLobby());
    await this.pressesUntil(what + ' has gone', [cross], () => this.isInLobby());
  }
  async opensGame() { await this.pressesUntil('a table', [[600, 400]], () => this.canPress(685, 565)); } // "JACKS OR BETTER", until "DEAL"

  // A dialog of the page's own; another press would reach nothing below it.
  async isAsked(title, ...places) {
    await this.pressesUntil(`the page's "${title}"`, places, `dialog.open && dialog.querySelector('h2').textContent === '${title}'`);
  }
  async answers(button, values = {}) {
    for (const [name, value] of Object.entries(values)) {
      await this.browser.run(`dialog.querySelector('[name=${name}]').focus()`);
      await this.browser.insert(value);
    }
    await this.browser.run(`[...dialog.querySelectorAll('button')].find(({textContent}) => textContent === '${button}').click()`);
  }

  // Who plays, once he is in: his account's number.
  async account() {
    const find = `performance.getEntriesByType('resource').map(({name}) => /accountId=(\\d+)/.exec(name)?.[1]).filter(Boolean).at(-1)`;
    await until('the player is in', () => this.browser.run('!!' + find));
    return Number(await this.browser.run(find));
  }
}
