// Stands before the program, and runs as soon as this script is there: whatever the page is like, it has to give the canvas only
// a place. data/README.md tells what else a page does.
var Module = Module || {};
{
  const script = document.currentScript.src, canvas = Module.canvas = document.getElementById('canvas');
  const version = '?v=@version@'; // write_page.cmake fills it in
  Module.locateFile = (name) => new URL(name + version, script).href; // the page may lie elsewhere
  // A page of another host names no version. Its next visit loads the newest script, however long the browser would keep this one.
  if (!script.endsWith(version)) fetch(script, {cache: 'no-cache', mode: 'no-cors', credentials: 'include'}).catch(() => {});
  // The canvas fills its place, unless the page says otherwise.
  document.head.insertAdjacentHTML('afterbegin', `<style>:where(#canvas) { display: block; width: 100%; height: 100% }
    :fullscreen > #canvas { width: 100% !important; height: 100% !important }</style>`);
  // A long press selects nothing.
  Object.assign(canvas.style, {outline: 'none', userSelect: 'none', webkitUserSelect: 'none', webkitTouchCallout: 'none'});

  canvas.tabIndex = 0; // or it gets no keys
  const focus = () => canvas.focus({preventScroll: true});
  // The game leaves its own fields by itself, once the finger is up: a keyboard that closes may move the page below it.
  canvas.addEventListener('pointerdown', () => { if (!canvas.parentNode.querySelector(':scope > form :focus')) focus(); });
  if (document.activeElement === document.body) focus(); // unless somebody writes in the page

  canvas.addEventListener('webglcontextlost', (event) => event.preventDefault()); // or the browser never gives it back
  // The program uses this context. It cannot ask for preserveDrawingBuffer itself, which lets it draw only what has changed.
  canvas.getContext('webgl', {alpha: false, antialias: false, depth: false, preserveDrawingBuffer: true});
}
