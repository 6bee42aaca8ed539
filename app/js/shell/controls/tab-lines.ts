import { make } from './make.ts';

/** Shares tabs out over as few lines as the width allows; each line holds the places of its tabs. */
export function linesOf(widths: readonly number[], available: number): number[][] {
  const lines: number[][] = [[]];
  let used = 0;
  widths.forEach((width, index) => {
    if (used > 0 && used + width > available) {
      lines.push([]);
      used = 0;
    }
    used += width;
    lines.at(-1)?.push(index);
  });
  return lines;
}

/** Tabs that do not fit beside one another stand in several lines; the chosen one's is always next to the page. */
export function arrangeTabs(row: HTMLElement, tabs: readonly HTMLElement[], chosen: number): void {
  const widths = tabs.map((tab) => (tab.firstElementChild as HTMLElement).offsetWidth + 14);
  const lines = linesOf(widths, row.clientWidth - 4);
  const lowest = lines.findIndex((line) => line.includes(chosen));
  for (const old of row.querySelectorAll('.tab-break')) old.remove();
  row.classList.toggle('has-lines', lines.length > 1);
  lines.forEach((line, index) => {
    // The order of their elements stays: moving the pressed one would take the focus from it.
    const order = 2 * ((index - lowest - 1 + lines.length) % lines.length);
    for (const tab of line) (tabs[tab] as HTMLElement).style.order = String(order);
    if (lines.length === 1) return;
    const end = make('i', 'tab-break');
    end.style.order = String(order + 1);
    row.append(end);
  });
}
