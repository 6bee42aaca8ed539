// Mouse and keys of the page, as the game understands them: places in its own picture, and keys that nobody types.
import type { GameUI } from './game-ui.ts';

export function listen(ui: GameUI, picture: { width: number; height: number }, signal: AbortSignal): void {
  const { canvas } = ui;
  const point = ({ clientX, clientY }: MouseEvent): [x: number, y: number] => {
    const box = canvas.getBoundingClientRect();
    const [width, height] = [box.width || picture.width, box.height || picture.height];
    return [((clientX - box.left) / width) * picture.width, ((clientY - box.top) / height) * picture.height];
  };
  canvas.addEventListener('mousedown', (event) => ui.pointAt(...point(event), event.button), { signal });
  canvas.addEventListener('mousemove', (event) => ui.pointAt(...point(event)), { signal });
  canvas.addEventListener('mouseleave', () => ui.pointAt(-1, -1), { signal });
  canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  const press = (event: KeyboardEvent) => {
    const { target, code } = event;
    const isTyping =
      target instanceof HTMLElement && (target.isContentEditable || /^(INPUT|TEXTAREA|SELECT)$/.test(target.tagName));
    if (isTyping || event.ctrlKey || event.altKey || event.metaKey) return;
    if (ui.pressKey(code)) event.preventDefault();
  };
  document.addEventListener('keydown', press, { signal });
}
