import { winManager } from '#shell/windows.ts';
import type { AppPinnet } from './pinnet.ts';

interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}
/** A part of the screen that is being used, and how much it matters that it stays free. */
interface Used extends Box {
  weight: number;
}

const margin = 20;
const taskbar = 28;

const overlap = (a: Box, b: Box): number =>
  Math.max(0, Math.min(a.right, b.right) - Math.max(a.left, b.left)) *
  Math.max(0, Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top));

const used = ({ left, top, right, bottom }: Box, weight: number): Used => ({ left, top, right, bottom, weight });

/** The line with the caret, as far as that can be told without laying the text out again. */
function lineOf(field: HTMLTextAreaElement): Box {
  const { left, right, top } = field.getBoundingClientRect();
  const height = Number.parseFloat(getComputedStyle(field).lineHeight) || 16;
  const lines = field.value.slice(0, field.selectionEnd).split('\n').length;
  const at = top + lines * height - field.scrollTop;
  return { left, right, top: at - height, bottom: at + height };
}

/** Where somebody writes: all of the field, and above all the present line. */
function placesOfWriting({ balloon }: AppPinnet): Used[] {
  const active = document.activeElement;
  if (balloon.contains(active)) return [];
  if (active instanceof HTMLTextAreaElement) return [used(active.getBoundingClientRect(), 1), used(lineOf(active), 20)];
  if (active instanceof HTMLInputElement) return [used(active.getBoundingClientRect(), 20)];
  if (!(active instanceof HTMLElement && active.isContentEditable)) return [];
  const selection = getSelection();
  const caret = selection?.rangeCount ? selection.getRangeAt(0).getBoundingClientRect() : undefined;
  const line = caret && {
    left: caret.left - 60,
    right: caret.right + 120,
    top: caret.top - 10,
    bottom: caret.bottom + 30,
  };
  return [used(active.getBoundingClientRect(), 1), ...(line ? [used(line, 20)] : [])];
}

function waitingDialog(): Used[] {
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  return active?.options.isDialog ? [used(active.element.getBoundingClientRect(), 2)] : [];
}

/** What can be pressed or filled in, in the window in front: nobody should have to reach around a paperclip. */
function controlsInFront({ container }: AppPinnet): Used[] {
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  if (!active || active.isMinimized || container.classList.contains('is-behind')) return [];
  const controls = active.element.querySelectorAll('button, input, select');
  return Array.from(controls, (control) => used(control.getBoundingClientRect(), 5));
}

/** Where the balloon hangs while the figure stands there. */
function balloonAt(x: number, y: number, figure: DOMRect, { width, height }: DOMRect): Box {
  const left = x < 260 ? x : x + figure.width - width;
  const top = y < 220 ? y + figure.height + 12 : y - 16 - height;
  return { left, top, right: left + width, bottom: top + height };
}

/** The place in which the figure covers least of what is being used; none when it is not in the way. */
export function freePlace(
  figure: DOMRect,
  inUse: readonly Used[],
  width: number,
  height: number,
  balloon = new DOMRect(),
) {
  const covers = (x: number, y: number): number => {
    const box = { left: x, top: y, right: x + figure.width, bottom: y + figure.height };
    const speech = balloonAt(x, y, figure, balloon);
    return inUse.reduce((sum, other) => sum + other.weight * (overlap(box, other) + overlap(speech, other)), 0);
  };
  const now = covers(figure.left, figure.top);
  if (!now) return undefined;
  const right = width - figure.width - margin;
  const bottom = height - taskbar - figure.height - 12;
  const places = [
    { x: right, y: bottom },
    { x: right, y: Math.round((bottom + margin) / 2) },
    { x: right, y: margin }, // Here large windows have their buttons.
    { x: 100, y: bottom },
    { x: Math.round(width / 2), y: bottom },
    { x: 100, y: margin },
  ];
  const best = places.reduce((least, place) => (covers(place.x, place.y) < covers(least.x, least.y) ? place : least));
  return covers(best.x, best.y) < now ? best : undefined;
}

interface Place {
  x: number;
  y: number;
}
/** Where it stood before it stepped aside, and where it went. */
let away: { home: Place; place: Place } | undefined;

function stepTo(pinnet: AppPinnet, place: Place): void {
  const { left, top } = pinnet.container.getBoundingClientRect();
  const home = isAway(pinnet) && away ? away.home : { x: left, y: top };
  away = { home, place };
  pinnet.moveTo(place.x, place.y);
}

/** Whoever has carried it elsewhere has given it another home. */
const isAway = ({ posX, posY }: AppPinnet): boolean => away?.place.x === posX && away.place.y === posY;

/** Back to its own corner, as soon as nothing there is in use. */
function goHome(pinnet: AppPinnet, inUse: readonly Used[]): void {
  if (!away || !isAway(pinnet)) return;
  const { x, y } = away.home;
  const { width, height } = pinnet.charEl.getBoundingClientRect();
  const box = { left: x, top: y, right: x + width, bottom: y + height };
  if (inUse.some((other) => overlap(box, other) > 0)) return;
  away = undefined;
  pinnet.moveTo(x, y);
}

/** In a game nobody wants a paperclip before the picture, nor a balloon over its buttons: what it said is put aside. */
function standBehindGames(pinnet: AppPinnet): void {
  const { activeWindowId, windows } = winManager;
  const active = windows.get(activeWindowId ?? '');
  const isPlaying = active !== undefined && !active.isMinimized && pinnet.isGameWindow(active.id);
  pinnet.container.classList.toggle('is-behind', isPlaying);
  const covers = () => overlap(pinnet.balloon.getBoundingClientRect(), active!.element.getBoundingClientRect()) > 0;
  if (isPlaying && pinnet.balloonOpen && covers()) pinnet.speech.fold(true);
}

const writes = 1500;
let lastWritten = Number.NEGATIVE_INFINITY;
let lastWorked = Number.NEGATIVE_INFINITY;

export function noticeWork(pinnet: AppPinnet): void {
  const notice = ({ target }: Event) => {
    if (pinnet.balloon.contains(target as Node)) return;
    lastWritten = performance.now();
    lastWorked = lastWritten;
  };
  window.addEventListener('input', notice, { passive: true, capture: true });
  const press = ({ target }: Event) => {
    if (!pinnet.container.contains(target as Node)) lastWorked = performance.now();
  };
  window.addEventListener('pointerdown', press, { passive: true, capture: true });
}

const patience = 20_000;

/** Who goes on working without an answer has other things to do. What covers the window is put aside, not lost. */
function putAside({ speech }: AppPinnet): void {
  const now = performance.now();
  if (!speech.isOpen || speech.isFolded || !speech.isPatient || now - speech.lastTouched < patience) return;
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  const isCovered =
    active && overlap(speech.element.getBoundingClientRect(), active.element.getBoundingClientRect()) > 0;
  if (isCovered && now - lastWorked < writes) speech.fold(true);
}

/**
 * What it said of a window is stale as soon as another one is in front. A greeting over the empty desktop may outlast
 * windows that open by themselves, but not the beginning of work.
 */
function dropStaleRemark(pinnet: AppPinnet): void {
  const { about, lastTouched } = pinnet.speech;
  if (about === undefined || !pinnet.balloonOpen || (winManager.activeWindowId ?? '') === about) return;
  if (about || lastWorked > lastTouched) pinnet.hideBalloon();
}

/** Whoever works must not have to look past a paperclip. While it speaks it stays, unless somebody writes under it. */
export function stepAside(pinnet: AppPinnet): void {
  if (pinnet.visible) standBehindGames(pinnet);
  dropStaleRemark(pinnet);
  if (!pinnet.visible || pinnet.isDragging || pinnet.idleSeconds > 1 || pinnet.opt('moveAway') === false) return;
  putAside(pinnet);
  const speaks = pinnet.balloonOpen;
  if (speaks && performance.now() - lastWritten > writes) return;
  const inUse = speaks
    ? placesOfWriting(pinnet).filter(({ weight }) => weight > 1)
    : [...placesOfWriting(pinnet), ...waitingDialog(), ...controlsInFront(pinnet)];
  const balloon = speaks ? pinnet.balloon.getBoundingClientRect() : undefined;
  const place = freePlace(pinnet.charEl.getBoundingClientRect(), inUse, innerWidth, innerHeight, balloon);
  if (place) stepTo(pinnet, place);
  else if (!speaks) goHome(pinnet, inUse);
}
