import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Controls, mm, TC } from './touch-controls.ts';

let controls: Controls;
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  controls = new Controls({ cls: 'is-racing' });
});
afterEach(() => {
  controls.destroy();
  vi.useRealTimers();
});

const middleOf = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
};
function touch(kind: string, { x, y }: { x: number; y: number }, pointerId = 1): void {
  const event = new PointerEvent(kind, { pointerId, clientX: x, clientY: y, bubbles: true, cancelable: true });
  (kind === 'pointerdown' ? controls.layer : window).dispatchEvent(event);
}
const by = ({ x, y }: { x: number; y: number }, right: number, down = 0) => ({ x: x + mm(right), y: y + mm(down) });

test('a tap is short and stays where it was', () => {
  const calls: string[] = [];
  const make = (look: boolean) =>
    controls.button({ label: 'A', look, onTap: () => calls.push('tap'), onUp: () => calls.push('up') });
  const [plain, looking] = [make(false), make(true)];
  const use = (el: HTMLElement, moved: number, time = 0) => {
    calls.length = 0;
    touch('pointerdown', middleOf(el));
    vi.advanceTimersByTime(time);
    touch('pointermove', by(middleOf(el), moved));
    touch('pointerup', middleOf(el));
    return calls.join();
  };
  expect([use(plain.el, 0), use(plain.el, 3), use(plain.el, 12), use(plain.el, 0, 600)]).toEqual([
    'up,tap',
    'up,tap',
    'up',
    'up',
  ]);
  expect([use(looking.el, 0), use(looking.el, 3), plain.taps]).toEqual(['up,tap', 'up', 2]);
});

test('a stick and a slider follow the finger and go back when they are hidden under it', () => {
  const [stick, slider] = [controls.stick(), controls.slider({ place: { side: 'right', x: 30, y: 40 } })];
  touch('pointerdown', middleOf(stick.base));
  expect([stick.active, stick.x, stick.y]).toEqual([true, 0, 0]);
  touch('pointermove', by(middleOf(stick.base), 0, -22));
  expect([stick.x, stick.y, stick.over]).toEqual([0, expect.closeTo(-1), expect.closeTo(1)]);
  const start = middleOf(slider.track);
  touch('pointerdown', start, 2);
  touch('pointermove', by(start, 30), 2);
  expect(slider.value).toBe(1);
  controls.setShown(stick, false);
  controls.setShown(slider, false);
  expect([stick.active, stick.y, stick.over, slider.value, controls.owners.size]).toEqual([false, 0, 0, 0, 0]);
});

test('the parts of a pad share its width, mirrored for the left hand', () => {
  const parts = [
    { key: 'a', label: 'A' },
    { key: 'b', label: 'B', flex: 2 },
    { key: 'c', label: 'C' },
  ];
  const pad = controls.pad({ parts });
  const { left, width } = pad.el.getBoundingClientRect();
  const at = (share: number) => controls.padPart(pad, left + width * share);
  expect([at(-1), at(0.2), at(0.3), at(0.7), at(0.8), at(2)].join('')).toBe('aabbcc');
  controls.prefs.left = true;
  expect([at(0), at(1)].join('')).toBe('ca');
  controls.layout();
  const [a, c] = [pad.el.firstElementChild!, pad.el.lastElementChild!].map((part) => part.getBoundingClientRect().left);
  expect(c).toBeLessThan(a!);
});

test('a button is round and a little larger than it looks', () => {
  const { el, ...button } = controls.button({ label: 'A', sizeMm: 10 });
  const hit = (right: number, down: number) => {
    const { x, y } = by(middleOf(el), right, down);
    return controls.hitButton({ ...button, el }, x, y);
  };
  expect([hit(6.4, 0), hit(6.6, 0), hit(4.9, 4.9)]).toEqual([true, false, false]);
  controls.show(false);
  expect(hit(0, 0)).toBe(false);
});

test('looking around is gathered until it is taken, also over a button for looking', () => {
  const area = controls.look({ zone: { x: 0, w: 1 } });
  const button = controls.button({ label: 'Fire', look: true });
  touch('pointerdown', { x: 20, y: 20 });
  touch('pointermove', by({ x: 20, y: 20 }, 4, 2));
  touch('pointerdown', middleOf(button.el), 2);
  touch('pointermove', by(middleOf(button.el), 1), 2);
  expect(controls.takeLook(area)).toEqual({ dx: expect.closeTo(5), dy: expect.closeTo(2) });
  expect(controls.takeLook(area)).toEqual({ dx: 0, dy: 0 });
});

test('the tap that opened a list cannot choose from it', () => {
  const pick = vi.fn();
  const options = [
    { label: 'One', value: 1 },
    { label: 'Two', value: 2, disabled: true },
  ];
  const box = controls.choose(options, pick);
  box.querySelector('button')!.click();
  expect([pick.mock.calls.length, box.isConnected]).toEqual([0, true]);
  vi.advanceTimersByTime(401);
  box.querySelector('button')!.click();
  expect([pick.mock.calls, box.isConnected]).toEqual([[[1]], false]);
  const again = controls.choose(options, pick);
  vi.advanceTimersByTime(401);
  again.click();
  expect([pick.mock.calls.length, again.isConnected, controls.closeBox()]).toEqual([1, false, false]);
});

test('a hint closes with any tap', () => {
  const done = vi.fn();
  const box = controls.showHint('Steering', ['Tilt the device'], undefined, done);
  expect([box.querySelector('button')?.textContent, box.classList.contains('is-racing')]).toEqual(['Понятно', true]);
  box.click();
  expect([done.mock.calls.length, box.isConnected]).toEqual([1, false]);
});

test.each([
  [10, 10, 30, 2, 0],
  [11, 10, 30, 2, 0],
  [26, 10, 30, 2, 0.5],
  [-60, 10, 30, 2, -1],
  [-170, 170, 30, 0, 2 / 3],
])('a tilt of %d from %d steers', (tilt, zero, full, dead, steering) => {
  expect(TC.Controls.tiltSteer(tilt, zero, full, dead)).toBeCloseTo(steering);
});
