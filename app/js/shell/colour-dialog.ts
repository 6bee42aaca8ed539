/*
 * Builds a dialog that mixes one colour, held in `shade` as hue, saturation and lightness. The
 * swatches, the field, the bar and the number fields all hand a new shade to `choose`, which
 * stores it, has `show` redraw them and reports the hex colour to the caller at once. The caller
 * therefore follows each attempt, and `onCancel` takes them back unless OK has set `isKept` before
 * the window ends. The custom colours belong to the module, so the next dialog finds them again.
 */
import './colour-dialog.css';
import { createSurface } from '../lib/canvas.ts';
import { type Hsl, hexOf, hslOf, rgbOf } from '../lib/colour.ts';
import type { Lifetime } from '../lib/lifetime.ts';
import { clamp } from '../lib/numbers.ts';
import { createSpin, type Spin } from './controls/create-spin.ts';
import { translatedButton, translatedText } from './controls/form.ts';
import { make } from './controls/make.ts';
import { roveByArrows } from './controls/rove.ts';
import { addTexts, showInLanguage, t } from './texts.ts';
import { newWindowId } from './window-id.ts';
import { type WindowRecord, winManager } from './windows.ts';

addTexts({
  'colour.title': ['Цвет', 'Color'],
  'colour.basic': ['Основные цвета:', 'Basic colors:'],
  'colour.custom': ['Свои цвета:', 'Custom colors:'],
  'colour.add': ['Добавить к своим', 'Add to Custom Colors'],
  'colour.hue': ['Оттенок:', 'Hue:'],
  'colour.saturation': ['Насыщ.:', 'Sat:'],
  'colour.lightness': ['Яркость:', 'Lum:'],
  'colour.red': ['Красный:', 'Red:'],
  'colour.green': ['Зелёный:', 'Green:'],
  'colour.blue': ['Синий:', 'Blue:'],
});

/**
 * OK has no callback of its own: the caller simply keeps the colour it was last given.
 */
interface ColourDialogOptions {
  /** Such as `#ff8040`. */
  colour: string;
  /** While the user tries colours. */
  onChange(colour: string): void;
  /** The colour shall be what it was. */
  onCancel(): void;
  parent?: string | null;
  /** Of the program that asks. */
  icon?: string;
}

/**
 * Written in small letters like the results of `hexOf`, because `show` finds the chosen swatch by
 * comparing texts.
 */
const basic = [
  '#ff8080 #ffff80 #80ff80 #00ff80 #80ffff #0080ff #ff80c0 #ff80ff',
  '#ff0000 #ffff00 #80ff00 #00ff40 #00ffff #0080c0 #8080c0 #ff00ff',
  '#804040 #ff8040 #00ff00 #008080 #004080 #8080ff #800040 #ff0080',
  '#800000 #ff8000 #008000 #008040 #0000ff #0000a0 #800080 #8000ff',
  '#400000 #804000 #004000 #004040 #000080 #000040 #400040 #400080',
  '#000000 #808000 #808040 #808080 #408080 #c0c0c0 #400000 #ffffff',
].flatMap((row) => row.split(' '));

/** The user's own, for as long as the machine is on. */
const custom: string[] = Array.from({ length: 16 }, () => '#ffffff');
/**
 * The place that the next added colour takes. It lives beside `custom`, so a later dialog goes on
 * where the last one stopped.
 */
let nextCustom = 0;

const field = { width: 176, height: 150 };
/**
 * The height has to equal that of the field, since `followPointer` measures both elements by
 * `field`.
 */
const scale = { width: 14, height: 150 };

/**
 * Paints one column a pixel wide for each hue, full colour at the top and grey at the bottom, at a
 * lightness of 50. Column 44 of 176, for example, has the hue 90.
 */
function fieldPicture(): HTMLCanvasElement {
  const { canvas, context } = createSurface(field.width, field.height);
  for (let x = 0; x < field.width; x++) {
    const hue = (x / field.width) * 360;
    const column = context.createLinearGradient(0, 0, 0, field.height);
    column.addColorStop(0, `hsl(${hue} 100% 50%)`);
    column.addColorStop(1, `hsl(${hue} 0% 50%)`);
    context.fillStyle = column;
    context.fillRect(x, 0, 1, field.height);
  }
  return canvas;
}

function swatchTable(colours: readonly string[], choose: (shade: Hsl) => void): HTMLElement {
  const swatches = colours.map((colour) => {
    const swatch = make('button', 'colour-swatch');
    swatch.style.backgroundColor = colour;
    swatch.dataset.colour = colour;
    swatch.ariaLabel = colour;
    // Reads the colour at the time of the click, because adding a custom colour changes the swatch
    // after it was made.
    swatch.addEventListener('click', () => choose(hslOf(swatch.dataset.colour ?? colour)));
    return swatch;
  });
  return make('div', 'colour-table', ...swatches);
}

/** Each shade beside its channel of light, as the dialog's two columns want them. */
function numberFields(shade: () => Hsl, choose: (shade: Hsl) => void, life: Lifetime) {
  // `write` makes a whole shade from the current one and the new number, and `show` reads the
  // number back. The shade comes through a function because the dialog replaces the object with
  // each choice.
  const number = (key: string, max: number, read: () => number, write: (value: number) => Hsl) => {
    const spin: Spin = createSpin({ max, width: 48, onChange: (value) => choose(write(value)) }, life);
    const row = make('label', 'colour-number', translatedText(`colour.${key}`, life), spin.element);
    return { row, show: () => (spin.value = read()) };
  };
  // The end of the circle of hues is its beginning.
  const part = (key: string, max: number, name: keyof Hsl) =>
    number(
      key,
      max,
      () => Math.round(shade()[name]) % 360,
      (value) => ({ ...shade(), [name]: value }),
    );
  // Goes by way of red, green and blue: if green becomes 0 in `#ff8040`, the channels are 255, 0
  // and 64, and `#ff0040` is turned back into a shade.
  const channel = (key: string, at: 0 | 1 | 2) =>
    number(
      key,
      255,
      () => rgbOf(shade())[at],
      (value) => {
        const channels = rgbOf(shade());
        channels[at] = value;
        return hslOf(hexOf(channels));
      },
    );
  return [
    part('hue', 359, 'h'),
    channel('red', 0),
    part('saturation', 100, 's'),
    channel('green', 1),
    part('lightness', 100, 'l'),
    channel('blue', 2),
  ];
}

/** While a button is held on the element, `take` makes a shade of the place: shares of its width and height. */
function followPointer(element: HTMLElement, choose: (shade: Hsl) => void, take: (x: number, y: number) => Hsl): void {
  const follow = ({ clientX, clientY }: PointerEvent) => {
    const { left, top } = element.getBoundingClientRect();
    // Divided by the index of the last pixel, 175 across and 149 down, so that the far edge gives
    // the full share of 1.
    choose(take(clamp((clientX - left - 2) / (field.width - 1)), clamp((clientY - top - 2) / (field.height - 1))));
  };
  element.addEventListener('pointerdown', (event) => {
    // The capture keeps the moves coming when the pointer leaves the element, and it tells the
    // listener below that the button is still held.
    element.setPointerCapture(event.pointerId);
    follow(event);
  });
  element.addEventListener('pointermove', (event) => element.hasPointerCapture(event.pointerId) && follow(event));
}

/** Lets the user choose any colour: from a table, from a field of all shades, or by numbers. */
export function openColourDialog(options: ColourDialogOptions): WindowRecord {
  const id = newWindowId('app_colour_');
  const opened = winManager.createWindow({
    id,
    title: t('colour.title'),
    icon: options.icon ?? 'display',
    width: 'auto',
    isDialog: true,
    parent: options.parent,
  });
  const { body, life } = opened;
  let shade: Hsl = hslOf(options.colour);
  let isKept = false;
  // Every way of closing the window ends its lifetime, so whatever is not OK counts as cancelling.
  life.onEnd(() => isKept || options.onCancel());
  showInLanguage(life, () => winManager.setTitle(id, t('colour.title')));

  const [basicTable, customTable] = [swatchTable(basic, choose), swatchTable(custom, choose)];

  const cross = make('span', 'colour-cross');
  const area = make('div', 'colour-field sunken', fieldPicture(), cross);
  const mark = make('span', 'colour-mark');
  const bar = make('div', 'colour-scale sunken', mark);
  const sample = make('div', 'colour-sample sunken');
  const numbers = numberFields(() => shade, choose, life);

  // Draws without telling the caller, so the first call on opening does not count as a change.
  function show(): void {
    const colour = hexOf(rgbOf(shade));
    cross.style.left = `${Math.round((shade.h / 360) * (field.width - 1))}px`;
    cross.style.top = `${Math.round((1 - shade.s / 100) * (field.height - 1))}px`;
    mark.style.top = `${Math.round((1 - shade.l / 100) * (scale.height - 1))}px`;
    bar.style.background = `linear-gradient(#fff, hsl(${shade.h} ${shade.s}% 50%), #000)`;
    sample.style.backgroundColor = colour;
    // This `show` is the one of each number field and hides the outer function inside the loop.
    for (const { show } of numbers) show();
    for (const swatch of body.querySelectorAll<HTMLElement>('.colour-swatch')) {
      swatch.classList.toggle('is-chosen', swatch.dataset.colour === colour);
    }
  }
  // The one place where the shade changes after opening. If the hue was 200 and the grey `#808080`
  // is chosen, which comes with hue 0 and saturation 0, the hue 200 is kept for the cross and for
  // later mixing.
  function choose(next: Hsl): void {
    // A grey has no hue of its own: the cross stays where it was.
    shade = next.s === 0 && next !== shade ? { ...next, h: next.h || shade.h } : next;
    show();
    options.onChange(hexOf(rgbOf(shade)));
  }

  // The hue ends at 359, because 360 would be the same red as 0. At lightness 0 or 100 every point
  // of the field would give black or white, so 50 is taken instead.
  followPointer(area, choose, (x, y) => ({
    h: x * 359,
    s: (1 - y) * 100,
    l: shade.l === 0 || shade.l === 100 ? 50 : shade.l,
  }));
  followPointer(bar, choose, (_x, y) => ({ ...shade, l: (1 - y) * 100 }));

  const add = () => {
    const colour = hexOf(rgbOf(shade));
    // The swatches stand in the order of `custom`, so one index serves both. The data attribute
    // has to change too, as clicks and `show` read it.
    const swatch = customTable.children[nextCustom] as HTMLElement;
    custom[nextCustom] = colour;
    swatch.dataset.colour = colour;
    swatch.ariaLabel = colour;
    swatch.style.backgroundColor = colour;
    // After the sixteenth place the first one is overwritten: (15 + 1) % 16 is 0.
    nextCustom = (nextCustom + 1) % custom.length;
    show();
  };
  const close = () => winManager.closeWindow(id);
  const ok = () => {
    // Set before closing, because the end of the window's lifetime reads it.
    isKept = true;
    close();
  };
  const left = make(
    'div',
    'colour-side',
    translatedText('colour.basic', life),
    basicTable,
    translatedText('colour.custom', life),
    customTable,
    make(
      'div',
      'dialog-buttons',
      translatedButton('btn.ok', ok, life, 'is-default'),
      translatedButton('btn.cancel', close, life, 'is-cancel'),
    ),
  );
  const right = make(
    'div',
    'colour-side',
    make('div', 'colour-fields', area, bar),
    make('div', 'colour-numbers', sample, make('div', 'colour-rows', ...numbers.map(({ row }) => row))),
    translatedButton('colour.add', add, life),
  );
  body.append(make('div', 'colour-dialog', left, right));
  for (const table of [basicTable, customTable]) roveByArrows(table, life);
  // Needs the tables in the body, where it looks for swatches, and has to come before the focus,
  // which goes to the swatch marked here. A colour found in neither table leaves the focus to the
  // first basic one.
  show();
  (body.querySelector<HTMLElement>('.is-chosen') ?? (basicTable.firstElementChild as HTMLElement)).focus();
  return opened;
}
