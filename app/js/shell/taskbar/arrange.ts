import { winManager } from '../windows.ts';

export interface Cell {
  x: number;
  y: number;
  width: number;
  height: number;
}

/**
 * Divides an area among so many windows, as evenly as whole windows allow: `rows` prefers low wide cells, `columns` high
 * narrow ones. The last line takes what is left over.
 */
export function tile(count: number, width: number, height: number, direction: 'rows' | 'columns'): Cell[] {
  const few = Math.floor(Math.sqrt(count)); // Up to three windows share one line; more make a grid.
  const many = Math.ceil(count / Math.max(1, few));
  const lines = direction === 'rows' ? many : few;
  const perLine = Array.from({ length: lines }, (_, line) => Math.floor((count + line) / lines));
  return perLine.flatMap((cells, line) =>
    Array.from({ length: cells }, (_, cell) => {
      const [x, right] = [cell, cell + 1].map((edge) => Math.round((edge * width) / cells)) as [number, number];
      const [y, bottom] = [line, line + 1].map((edge) => Math.round((edge * height) / lines)) as [number, number];
      return { x, y, width: right - x, height: bottom - y };
    }),
  );
}

/** Lays the open windows side by side. Those of a fixed size keep it, and only move into their cell. */
export function arrangeWindows(direction: 'rows' | 'columns'): void {
  const shown = [...winManager.windows.values()].filter(
    ({ isMinimized, element }) => !isMinimized && !element.classList.contains('is-dialog'),
  );
  const area = document.getElementById('window-layer') ?? document.body;
  const cells = tile(shown.length, area.clientWidth, area.clientHeight, direction);
  shown.forEach(({ id, element, isMaximized }, index) => {
    const cell = cells[index] as Cell;
    if (isMaximized) winManager.toggleMaximize(id);
    element.style.left = `${cell.x}px`;
    element.style.top = `${cell.y}px`;
    if (!element.classList.contains('is-resizable')) return;
    element.style.width = `${cell.width}px`;
    element.style.height = `${cell.height}px`;
  });
}
