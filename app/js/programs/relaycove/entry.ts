/*
 * Makes the input field and handles its keys through a table of actions. Sent lines are kept in a
 * list inside the closure, so the history lasts as long as the field.
 */
import { make } from '#lib/make.ts';
import { type AppRelaycove, bare } from './relaycove.ts';

/** The line that one types in: it knows what was said before, completes nicks, and changes the colour with Ctrl+K. */
export function createEntry(app: AppRelaycove): HTMLInputElement {
  const entry = make('input', 'field relaycove-entry');
  entry.maxLength = 400;
  const said: string[] = [];
  let at = 0;
  const recall = (step: number) => {
    // The position just past the end stands for an empty line: after three messages it is 3, Up
    // shows the third and Down clears the field again.
    at = Math.min(said.length, Math.max(0, at + step));
    entry.value = said[at] ?? '';
  };
  const say = () => {
    if (entry.value.trim()) said.push(entry.value);
    at = said.length;
    const text = entry.value;
    entry.value = '';
    app.say(text);
  };
  const completeNick = () => {
    // Splits off the last word: "Mis" becomes "Mishka: ", but "hi Mis" becomes "hi Mishka ".
    const [, before = '', start = ''] = /^(.*?)(\S*)$/s.exec(entry.value) ?? [];
    const listed = app.getFormattedNickInChannel(app.tabs[app.activeTab]) ?? [];
    const found = start && listed.map(bare).find((nick) => nick.toLowerCase().startsWith(start.toLowerCase()));
    if (found) entry.value = `${before}${found}${before ? ' ' : ': '}`;
  };
  const nextColour = () => {
    // An unknown colour gives -1, so the next one is the first.
    const index = app.colors.findIndex(({ hex }) => hex === app.selectedColor);
    app.chooseColor(app.colors[(index + 1) % app.colors.length]?.hex ?? '#000000');
  };
  const keys: Record<string, () => void> = {
    Enter: say,
    ArrowUp: () => recall(-1),
    ArrowDown: () => recall(1),
    Tab: completeNick,
  };
  entry.addEventListener('keydown', (event) => {
    const isColour = event.ctrlKey && event.code === 'KeyK';
    // Shift+Tab stays with the browser, so focus can still leave the field.
    const act = isColour ? nextColour : event.shiftKey || event.ctrlKey ? undefined : keys[event.key];
    if (!act) return;
    event.preventDefault();
    act();
  });
  return entry;
}
