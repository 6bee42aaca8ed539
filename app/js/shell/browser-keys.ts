/** Keys by which a browser would open its own search, print or save a page, or leave it. */
const letters = 'DEFGHJKLNOPRSTUW';
const functionKeys = ['F1', 'F3', 'F5', 'F6', 'F7', 'F10'];

/** In this machine they belong to its programs. Reloading stays possible with Shift. */
window.addEventListener('keydown', (event) => {
  const { code, key, ctrlKey, metaKey, shiftKey, altKey } = event;
  if (shiftKey || altKey) return;
  const isLetter = (ctrlKey || metaKey) && code.startsWith('Key') && letters.includes(code.slice(3));
  if (isLetter || (!ctrlKey && functionKeys.includes(key))) event.preventDefault();
});
