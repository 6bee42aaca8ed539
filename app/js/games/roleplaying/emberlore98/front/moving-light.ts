/** Arrows light the next button of what lies uppermost, and Enter presses it. */
export function moveLit(layer: HTMLElement, code: string, event?: Event): boolean {
  const buttons = [...layer.querySelectorAll<HTMLElement>('button:not(:disabled), input')].filter(
    (one) => one.offsetParent !== null,
  );
  const lit = document.activeElement as HTMLElement;
  // This is -1 when the focus lies outside the list; a step down then starts at the first entry
  // and a step up at the last.
  const at = buttons.indexOf(lit);
  const by = /Up$|Left$/.test(code) ? -1 : /Down$|Right$|Tab/.test(code) ? 1 : 0;
  if (lit instanceof HTMLInputElement && !/Up$|Down$|Tab|Enter/.test(code)) return false;
  // Adding the length keeps the remainder from going negative: up from 0 among 5 gives (0 - 1 + 5)
  // % 5 = 4.
  if (by !== 0)
    buttons[at < 0 ? (by > 0 ? 0 : buttons.length - 1) : (at + by + buttons.length) % buttons.length]?.focus();
  else if (/^(Enter|NumpadEnter|Space|Pad0)$/.test(code)) (at >= 0 ? lit : buttons[0])?.click();
  else return false;
  event?.preventDefault();
  return true;
}
