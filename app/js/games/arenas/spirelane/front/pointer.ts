import type { UI } from '../ui.ts';
import { H, W } from '../view/measures.ts';

export function listen(ui: UI): void {
  const { element, life } = ui.stage;
  const { signal } = life;
  element.addEventListener('pointermove', (event) => point(ui, event), { signal });
  element.addEventListener(
    'pointerleave',
    () => {
      ui.mouseIn = false;
    },
    { signal },
  );
  const letGo = () => {
    ui.dragMini = false;
    ui.isHeld = false;
  };
  window.addEventListener('pointerup', letGo, { signal });
  window.addEventListener('blur', letGo, { signal });
}

function point(ui: UI, event: PointerEvent): void {
  const { x, y } = ui.stage.pointOf(event, W, H);
  ui.mx = x;
  ui.my = y;
  ui.mouseIn = event.target instanceof HTMLCanvasElement;
}
