import type { WindowManager } from '../windows.ts';
import type { Edge } from './geometry.ts';

const frameOf = (target: EventTarget | null) =>
  target instanceof Element ? target.closest<HTMLElement>('.win-window') : null;

/** Everything that the pointer does on frames and title bars. */
export function servePointer(layer: HTMLElement, manager: WindowManager): void {
  const onFrame = <Kind extends MouseEvent>(act: (id: string, target: HTMLElement, event: Kind) => void) => {
    return (event: Kind) => {
      const id = frameOf(event.target)?.dataset.windowId;
      if (id) act(id, event.target as HTMLElement, event);
    };
  };

  const press = onFrame<PointerEvent>((id, target, event) => {
    if (manager.callDialogOf(id)) return;
    const isFrame = target.closest('.win-titlebar, .win-edge') !== null;
    if (isFrame || !manager.isTopWindow(id)) manager.bringToTop(id); // With its controls the focus comes by itself.
    if (event.button !== 0 || target.closest('button')) return;
    const edge = target.closest<HTMLElement>('[data-edge]')?.dataset.edge as Edge | undefined;
    if (edge) manager.moveByPointer(id, event, edge);
    else if (target.closest('.win-titlebar-icon')) manager.openSystemMenu(id);
    else if (target.closest('.win-titlebar')) manager.moveByPointer(id, event);
  });

  const click = onFrame((id, target) => {
    const act: Record<string, () => void> = {
      minimize: () => manager.minimizeWindow(id),
      maximize: () => manager.toggleMaximize(id),
      close: () => manager.pressClose(id),
    };
    act[target.closest<HTMLElement>('.win-title-button')?.dataset.titleButton ?? '']?.();
  });

  const doubleClick = onFrame((id, target) => {
    if (target.closest('.win-titlebar-icon')) {
      window.contextMenu?.hide(); // The first of the two presses has opened it.
      manager.pressClose(id);
    } else if (target.closest('.win-titlebar') && !target.closest('button')) manager.pressMaximize(id);
  });

  const menu = onFrame((id, target, event) => {
    if (!target.closest('.win-titlebar')) return;
    event.preventDefault();
    event.stopPropagation();
    manager.openSystemMenu(id, { x: event.clientX, y: event.clientY });
  });

  layer.addEventListener('pointerdown', press, { capture: true });
  layer.addEventListener('click', click);
  layer.addEventListener('dblclick', doubleClick);
  layer.addEventListener('contextmenu', menu);
  // The title bar takes no focus from the window's controls, and a waiting window none from its dialog.
  layer.addEventListener('mousedown', (event) => {
    const target = event.target as Element;
    const isWaiting = target.matches('.win-window:has(> [inert])');
    if (isWaiting || target.closest('.win-titlebar, .win-edge')) event.preventDefault();
  });
  // A press inside an embedded page is not seen here, but the focus goes there.
  window.addEventListener('blur', () => {
    const id = frameOf(document.activeElement)?.dataset.windowId;
    if (id && document.activeElement instanceof HTMLIFrameElement && !manager.isTopWindow(id)) manager.bringToTop(id);
  });
}
