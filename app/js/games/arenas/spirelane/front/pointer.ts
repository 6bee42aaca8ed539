import type { UI } from '../ui.ts';
import { H, W } from '../view/measures.ts';

export function listen(ui: UI): void {
  const { element, life } = ui.stage;
  const { signal } = life;
  element.addEventListener('pointermove', (event) => point(ui, event), { signal });
  element.addEventListener('pointerleave', () => ui.mouse.leave(), { signal });
  const letGo = () => {
    ui.mouse.letGo();
    ui.lead(false);
  };
  window.addEventListener('pointerup', letGo, { signal });
  window.addEventListener('blur', letGo, { signal });
}

function point(ui: UI, event: PointerEvent): void {
  ui.mouse.moveTo(ui.stage.pointOf(event, W, H), event.target instanceof HTMLCanvasElement);
}
