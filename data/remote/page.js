// What the practice pages share: how they take the game in, and what it asks of any page.
const canvas = document.getElementById('canvas'), game = document.getElementById('game');
game.insertAdjacentHTML('afterend', '<p id="turn">Turn your phone to play</p>');
const query = new URLSearchParams(location.search);
// A turned phone shows less than half of the game: at first the cards, with the buttons below them.
matchMedia('(orientation: landscape) and (pointer: coarse)').addEventListener('change', ({matches}) => {
  if (matches) scrollTo(0, game.offsetTop + 0.73 * game.offsetHeight - innerHeight);
});

function fail(reason = 'The game couldn’t be loaded. Please reload the page.') {
  if (!game.dataset.failure) game.dataset.failure = reason; // the first one says it best
}
for (const kind of ['error', 'unhandledrejection']) // also of a script that does not come
  addEventListener(kind, () => fail(), true);
if (!self.WebAssembly?.Tag) fail('This browser is too old for the game. Please update it, or play in another one.');
if (!document.createElement('canvas').getContext('webgl')) fail('This browser can’t draw the game: WebGL is missing or switched off.');
new PerformanceObserver((list) => {
  if (list.getEntriesByName('first frame').length) game.classList.add('runs');
}).observe({type: 'mark'});

// What these pages remember of their visitor. A browser may refuse that: then it holds for this visit.
let remembered = {};
try {
  remembered = localStorage;
} catch (error) {
  console.warn('nothing can be remembered: ' + error);
}

if (remembered.language && !query.has('language')) query.set('language', remembered.language); // as he chose it last time
const wishes = Array.from(query).filter(([name]) => ['gameId', 'language', 'pid'].includes(name));
var Module = {
  arguments: ['--hosted', '--server=' + new URL('.', location), ...wishes.map(([name, value]) => `--${name}=${value}`)],
};
function startGame() { document.body.append(Object.assign(document.createElement('script'), {src: 'videopoker.js'})); }

// The game puts its functions on the canvas, and names the one that waits for an answer; by now it may have given up.
function answer(id, ...values) { canvas[id]?.(...values); }

document.body.insertAdjacentHTML('beforeend', '<dialog id="dialog"><form method="dialog"><h2></h2><p></p><div></div><menu></menu></form></dialog>');
const dialog = document.getElementById('dialog');

// `fields`: their labels, with the properties of each. Gives the button that was pressed and what was filled in; null: closed.
function ask(title, text, fields = {}, buttons = ['Close']) {
  const form = dialog.firstChild, [heading, words, lines, menu] = form.children;
  heading.textContent = title;
  words.textContent = text;
  lines.replaceChildren(...Object.entries(fields).map(([name, properties]) => {
    const label = document.createElement('label');
    label.append(name, Object.assign(document.createElement('input'), properties));
    return label;
  }));
  menu.replaceChildren(...buttons.map((name) => Object.assign(document.createElement('button'),
    {textContent: name, value: name === 'Close' ? '' : name, formNoValidate: name === 'Close'})));
  dialog.returnValue = '';
  dialog.showModal();
  return new Promise((done) => dialog.addEventListener('close', () => {
    done(dialog.returnValue ? {button: dialog.returnValue, data: new FormData(form)} : null);
  }, {once: true}));
}

function triggerLightbox(what) {
  ask({terms_of_use: 'Terms of Use', privacy_policy: 'Privacy Policy', legal_notices: 'Legal Notices'}[what],
    'This is a practice page: nothing here can be won or lost, and all data stay on this machine.');
}
function changeLanguage(id, code) {
  query.set('language', remembered.language = code);
  location.search = query;
}
function switchGame(from, to) { ask('Another game', `Here the page would open "${to}".`); }
