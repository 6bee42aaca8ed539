import { isMachineOff } from '../machine-off.ts';
import { taskbar } from '../taskbar.ts';
import { winManager } from '../windows.ts';

/**
 * Tab leads from the icons over the start button, the quick-launch buttons, the windows, the tray and what the assistant
 * says back to the icons; the arrows lead along each of these groups.
 */
const groups = [
  '#desktop-icons',
  '#start-button',
  '.quick-launch-btn:not([hidden])',
  '.taskbar-item',
  '#taskbar-tray > :not([hidden])',
  '.pinnet-balloon button',
];
const arrows: Record<string, 1 | -1> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

const membersOf = (group: string) =>
  [...document.querySelectorAll<HTMLElement>(group)].filter((member) => member.checkVisibility());

function focus(element: HTMLElement | undefined): void {
  if (element && element.tabIndex < 0) element.tabIndex = -1; // The tray's icons are no buttons, but can be pressed.
  element?.focus();
}

function leaveGroup(from: number, by: 1 | -1): void {
  for (let at = from + by; ; at += by) {
    const members = membersOf(groups.at(at % groups.length) ?? '');
    if (members.length === 0) continue;
    const first = members.find((member) => !member.matches('.pinnet-close')); // What it says comes before sending it away.
    focus(members.find((member) => member.matches('.active')) ?? first ?? members[0]);
    return;
  }
}

document.addEventListener('keydown', (event) => {
  const { key, target, defaultPrevented, ctrlKey, altKey, shiftKey } = event;
  if (defaultPrevented || ctrlKey || altKey || isMachineOff()) return;
  const isNowhere = target === document.body && !winManager.activeWindowId;
  const at = isNowhere ? 0 : groups.findIndex((group) => (target as Element).matches(group));
  if (at < 0) return;
  const inBar = at > 0 && (target as HTMLElement);
  if (key === 'Tab') leaveGroup(at, shiftKey ? -1 : 1);
  else if (inBar && arrows[key]) {
    const members = membersOf(groups[at] ?? '');
    focus(members.at((members.indexOf(inBar) + arrows[key]) % members.length));
  } else if (inBar && key === 'Escape') {
    const active = winManager.activeWindowId;
    if (active) winManager.bringToTop(active);
    else focus(membersOf('#desktop-icons')[0]);
  } else if (inBar && !(inBar instanceof HTMLButtonElement) && (key === 'Enter' || key === ' ')) {
    inBar.dispatchEvent(new MouseEvent(inBar === taskbar.tray.clockEl ? 'dblclick' : 'click', { bubbles: true }));
  } else return;
  event.preventDefault();
});
