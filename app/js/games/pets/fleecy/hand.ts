/*
 * Turns what the pointer does on a sheep's element into changes of that sheep. A press leads to
 * pickUp(), which tells a drag from a click by the distance moved and ends in letGo() or poke().
 * While a sheep is carried, its position and speed are written here, and draggingSheep tells the
 * flock to leave it alone. The context menu sends commands to the same sheep.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { contextMenu } from '#shell/context-menu.ts';
import { t } from '#shell/texts.ts';
import type { AppFleecy } from './fleecy.ts';
import type { MotionName } from './motions.ts';
import type { Sheep } from './sheep.ts';

/**
 * In pixels a second, for each direction on its own.
 */
const hardestThrow = 700;
const answers: readonly MotionName[] = ['baa', 'hello', 'jump', 'shy'];

/** Lets the user pick a sheep up, throw it, poke it, and ask it to do something. */
export function handleSheep(flock: AppFleecy, sheep: Sheep, life: Lifetime): void {
  // A new sheep has el null, so its element must be set before this is called.
  const element = sheep.el!;
  element.addEventListener('pointerdown', (event) => {
    event.preventDefault(); // The window in use keeps the keyboard.
    event.stopPropagation();
    if (event.button === 0) pickUp(flock, sheep, event, life);
  });
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    event.stopPropagation();
    const doIt = (label: string, motion: MotionName) => ({
      label: t(label),
      action: () => flock.triggerCommand(motion, sheep),
    });
    contextMenu.show(event.clientX, event.clientY, [
      doIt('fleecy.feed', 'graze'),
      doIt('fleecy.bathe', 'bath'),
      doIt('fleecy.lull', 'yawn'),
      doIt('fleecy.dance', 'dance'),
      { separator: true },
      { label: t('fleecy.more'), action: () => flock.open() },
      { label: t('fleecy.sendHome'), action: () => flock.removeSheep(sheep) },
      { separator: true },
      { label: t('fleecy.properties'), action: () => flock.openSettings() },
    ]);
  });
}

function pickUp(flock: AppFleecy, sheep: Sheep, press: PointerEvent, life: Lifetime): void {
  const element = sheep.el!;
  // Keeps the grabbed spot under the pointer: pressed at 310 on a sheep at 300, it is drawn at 340
  // when the pointer is at 350.
  const grip = { x: press.clientX - sheep.x, y: press.clientY - sheep.y };
  let last = { x: press.clientX, y: press.clientY, at: press.timeStamp };
  let isCarried = false;
  const held = life.child();
  const { signal } = held;
  // Moves keep arriving when the pointer outruns the sheep, and the loss of the capture marks the
  // end, be it a release or a cancelled touch.
  element.setPointerCapture(press.pointerId);
  element.addEventListener(
    'pointermove',
    ({ clientX, clientY, timeStamp }) => {
      if (!isCarried) {
        // A trembling hand still pokes: 3 across and 2 down make 3.6 pixels.
        if (Math.hypot(clientX - press.clientX, clientY - press.clientY) < 4) return;
        isCarried = true;
        flock.draggingSheep = sheep;
        sheep.surfaceId = null;
        flock.setAnim(sheep, 'held');
        element.classList.add('is-held');
      }
      sheep.x = clientX - grip.x;
      sheep.y = clientY - grip.y;
      // Events may carry the same time, which would divide by zero. Ten pixels in 2 milliseconds
      // count as 1,250 a second, not 5,000.
      const seconds = Math.max(0.008, (timeStamp - last.at) / 1000);
      // Smoothed, so that one jerk of the hand does not decide.
      sheep.vx = sheep.vx * 0.5 + ((clientX - last.x) / seconds) * 0.5;
      sheep.vy = sheep.vy * 0.5 + ((clientY - last.y) / seconds) * 0.5;
      last = { x: clientX, y: clientY, at: timeStamp };
    },
    { signal },
  );
  element.addEventListener(
    'lostpointercapture',
    ({ timeStamp }) => {
      held.end();
      element.classList.remove('is-held');
      // Whoever holds still for 80 milliseconds or more before letting go drops the sheep instead
      // of throwing it.
      if (isCarried) letGo(flock, sheep, timeStamp - last.at < 80);
      else poke(flock, sheep);
    },
    { signal },
  );
}

function letGo(flock: AppFleecy, sheep: Sheep, isThrown: boolean): void {
  if (flock.draggingSheep !== sheep) return;
  flock.draggingSheep = null;
  const within = (speed: number) => (isThrown ? Math.max(-hardestThrow, Math.min(hardestThrow, speed)) : 0);
  sheep.vx = within(sheep.vx);
  sheep.vy = within(sheep.vy);
  // Comes after the speeds are set, because the start of a fall reads vx to decide about the
  // umbrella.
  flock.setAnim(sheep, 'fall');
}

function poke(flock: AppFleecy, sheep: Sheep): void {
  // A sheep in the air or on the wall has no surface and does not answer.
  if (sheep.surfaceId === null) return;
  const isAsleep = sheep.anim === 'sleep' || sheep.anim === 'lieDown';
  flock.triggerCommand(isAsleep ? 'wake' : answers[Math.floor(Math.random() * answers.length)]!, sheep);
  flock.playSound('baa');
}
