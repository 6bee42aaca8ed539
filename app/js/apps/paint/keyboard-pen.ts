/*
 * Turns key presses on the paint sheet into the same gestures that a pointer makes. One remembered
 * point carries the position from key to key, and the cross is drawn from it. The listeners end
 * with the window's life.
 */
import { make } from '../../shell/controls/make.ts';
import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';
import { carry } from './tools/selecting.ts';

const steps: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const farStep = 10;

/**
 * The sheet without a pointer: the arrows move a cross, with Control by ten, and Space puts the tool down and lifts it
 * again. What is selected is moved itself.
 */
export function drawByKeys(session: PaintSession): void {
  const { sheet, gestures, win, panels } = session;
  const cross = make('div', 'paint-cross');
  cross.hidden = true;
  sheet.paper.append(cross);
  // Unset until the first arrow or Space, which starts from the middle of the sheet. Hiding the
  // cross keeps the point, so the next key goes on from there.
  let at: Point | undefined;

  const show = () => {
    if (!at) return;
    const { zoom } = session;
    cross.hidden = false;
    // Half a pixel is added to reach the pixel's centre: x 10 at zoom 4 gives 42px.
    cross.style.left = `${(at.x + 0.5) * zoom}px`;
    cross.style.top = `${(at.y + 0.5) * zoom}px`;
    cross.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    panels.showPlace(at);
  };
  const { signal } = win.life;
  sheet.area.addEventListener(
    'keydown',
    (event) => {
      if (event.target !== sheet.area || event.altKey) return;
      const held = { shift: event.shiftKey, control: event.ctrlKey };
      const step = steps[event.key];
      const { selection } = session;
      if (step) {
        const [dx, dy] = step.map((way) => way * (event.ctrlKey ? farStep : 1)) as [number, number];
        // During a gesture the arrows must steer the tool, even with a selection. Control has
        // already lengthened the step, so it is passed on as not held.
        if (selection && !gestures.isActive) {
          carry(session, selection.x + dx, selection.y + dy, { ...held, control: false }, false);
        } else {
          at ??= sheet.middle;
          at = session.inside({ x: at.x + dx, y: at.y + dy });
          gestures.move(at, { ...held, control: false });
          show();
        }
      } else if (event.key === ' ') {
        at ??= sheet.middle;
        if (gestures.isActive) gestures.release(held);
        else gestures.press(at, event.shiftKey ? 2 : 0, { ...held, shift: false });
        show();
      } else if (event.key === 'Enter') gestures.finish();
      else if (event.key === 'Escape') gestures.cancel();
      else return;
      // Reached only by the keys handled above; without it the arrows and Space could also scroll.
      event.preventDefault();
    },
    { signal },
  );
  const hide = () => (cross.hidden = true);
  sheet.area.addEventListener('pointerdown', hide, { signal });
  sheet.area.addEventListener('blur', hide, { signal });
}
