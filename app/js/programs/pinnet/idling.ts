import { isMachineOff } from '#shell/machine-off.ts';
import type { AppPinnet } from './pinnet.ts';

const sleepsAfter = 300;

/** Its eyes follow the pointer, and now and then it blinks. */
export function initEyeTracking(pinnet: AppPinnet): void {
  let pointer: PointerEvent | undefined;
  const follow = () => {
    if (pointer && pinnet.visible) pinnet.pointEyesAt(pointer.clientX, pointer.clientY);
    pointer = undefined;
  };
  window.addEventListener(
    'pointermove',
    (event) => {
      pinnet.resetIdleTimer();
      if (!pinnet.visible) return;
      if (!pointer) requestAnimationFrame(follow); // Once before each picture, however often the mouse reports.
      pointer = event;
    },
    { passive: true, capture: true },
  );
  for (const sign of ['pointerdown', 'keydown', 'wheel']) {
    window.addEventListener(sign, () => pinnet.resetIdleTimer(), { passive: true, capture: true });
  }
  blinkLater(pinnet);
}

function blinkLater(pinnet: AppPinnet): void {
  setTimeout(
    () => {
      if (pinnet.state !== 'sleeping') {
        pinnet.blink(true);
        setTimeout(() => pinnet.blink(false), 180);
      }
      blinkLater(pinnet);
    },
    4000 + Math.random() * 4000,
  );
}

/** Where the eyes turn when something is `x` to the right of and `y` below them. Near the nose, they cross. */
export function gazeToward(x: number, y: number): { lookX: number; lookY: number; squint: number } {
  const near = Math.hypot(x, y);
  const reach = Math.max(60, near);
  return { lookX: near < 14 ? 0 : x / reach, lookY: y / reach, squint: near < 22 ? 1 : 0 };
}

/** Browsers call a page in the background once a minute; whoever was away longer was asleep with the whole computer. */
const longestPause = 150_000;

/** The assistant's clock: once a second, for as long as the page lives. */
export function startClock(pinnet: AppPinnet): void {
  let last = performance.now();
  let awake = 0;
  let uptime = 0;
  setInterval(() => {
    const passed = performance.now() - last;
    last += passed;
    if (isMachineOff()) return;
    if (passed < longestPause) awake += passed;
    while (uptime < Math.floor(awake / 1000)) {
      uptime++; // A page in the background skips seconds, the tips want to see each.
      window.pinnetTips?.tick(uptime);
    }
    pinnet.idleSeconds++;
    if (pinnet.running) {
      if (pinnet.idleSeconds >= pinnet.nextIdleAnimAt) pinnet.idleFidget();
      if (pinnet.idleSeconds >= sleepsAfter && pinnet.state === 'idle') pinnet.fallAsleep();
      pinnet.stepAside();
    }
    window.pinnetSystem?.tick?.();
  }, 1000);
}
