/*
 * Holds the dialogs that change the whole picture: its size, its orientation, and its scale and
 * slant. They share `dialog`, which opens a form over the paint window. The controls write into
 * local variables or keep their own text, and the picture is touched only when OK calls `accept`.
 * The size dialog then prepares the undo step itself, while the other two leave the work to
 * `transform`.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { group, optionButtons, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { largestSide } from './drawing.ts';
import type { PaintSession } from './session.ts';
import { flip, rotate, skew, skewDown, stretch } from './transforms.ts';
import { transform } from './whole-picture.ts';

/** OK leaves the dialog open when `accept` answers false. */
function dialog(
  session: PaintSession,
  idPrefix: string,
  titleKey: string,
  content: (life: Lifetime) => Node[],
  accept: () => unknown,
): void {
  const opened = openFormDialog({
    id: newWindowId(idPrefix),
    title: () => t(titleKey),
    icon: 'paint',
    width: 260,
    parent: session.win.id,
    content,
    accept,
  });
  // Focus goes to the first input in the form, so the user can type at once. Nothing happens when
  // no dialog was opened or it has no input.
  opened?.window.body.querySelector<HTMLElement>('input')?.focus();
}

/**
 * `read` parses anew at the time of the call. It takes leading digits, so "120px" gives 120, while
 * an empty field gives NaN and is left for the caller to refuse.
 */
function sizeField(value: number) {
  const input = make('input', 'field');
  input.value = String(value);
  input.inputMode = 'numeric';
  return { input, read: () => Number.parseInt(input.value, 10) };
}

export function attributesDialog(session: PaintSession): void {
  const { canvas } = session;
  const width = sizeField(canvas.width);
  const height = sizeField(canvas.height);
  const refusal = make('div', 'paint-refusal');
  const content = (life: Lifetime) => {
    const text = (key: string) => translatedText(`paint.attr${key}`, life);
    return [
      make(
        'div',
        'paint-sizes',
        make('label', 'paint-size', text('Width'), width.input),
        make('label', 'paint-size', text('Height'), height.input),
      ),
      refusal,
      group(text('Units'), ...optionButtons([['pels', text('Pels')]], 'pels', () => {})),
    ];
  };
  dialog(session, 'paint_attr_', 'paint.attrTitle', content, () => {
    // Sizes above the limit are cut down without a message: 5000 becomes 4096. `Math.min` passes
    // NaN on, so unreadable input survives to the check below.
    const [w, h] = [Math.min(largestSide, width.read()), Math.min(largestSide, height.read())];
    // Written as a negated comparison because NaN > 0 is false; testing `w <= 0` instead would let
    // NaN through.
    if (!(w > 0 && h > 0)) {
      refusal.textContent = t('paint.attrRefusal');
      // The field at fault is selected for retyping. If both are wrong, the width comes first.
      (w > 0 ? height : width).input.select();
      return false;
    }
    // Unfinished work is committed before the undo step is taken, and the step is taken before the
    // resize, so that undoing the resize does not also lose that work.
    session.commitAll();
    session.pushUndo();
    session.resize(w, h, session.bg);
    return true;
  });
}

/**
 * The keys serve three purposes: they choose the operation, complete the text keys `paint.turn.…`,
 * and by their order here set the order of the option buttons. A turn to the left is done as 270
 * degrees to the right.
 */
const turns = {
  horizontal: (picture: HTMLCanvasElement) => flip(picture, 'horizontal'),
  vertical: (picture: HTMLCanvasElement) => flip(picture, 'vertical'),
  right: (picture: HTMLCanvasElement) => rotate(picture, 90),
  half: (picture: HTMLCanvasElement) => rotate(picture, 180),
  left: (picture: HTMLCanvasElement) => rotate(picture, 270),
};
type Turn = keyof typeof turns;

export function flipDialog(session: PaintSession): void {
  let chosen: Turn = 'horizontal';
  const content = (life: Lifetime) => {
    const names = (Object.keys(turns) as Turn[]).map(
      (name) => [name, translatedText(`paint.turn.${name}`, life)] as const,
    );
    return [group(translatedText('paint.flipGroup', life), ...optionButtons(names, chosen, (name) => (chosen = name)))];
  };
  // `chosen` is looked up when OK is pressed, not when the dialog opens, so the last option picked
  // counts.
  dialog(session, 'paint_flip_', 'paint.flipTitle', content, () => transform(session, turns[chosen]));
}

export function stretchDialog(session: PaintSession): void {
  // Percentages for the stretch and degrees for the slant. The spins start from these values and
  // write back into them under the same names.
  const wanted = { across: 100, down: 100, leanAcross: 0, leanDown: 0 };
  const content = (life: Lifetime) => {
    const text = (key: string) => translatedText(`paint.${key}`, life);
    const row = (name: keyof typeof wanted, key: string, unit: string, min: number, max: number) => {
      const onChange = (value: number) => (wanted[name] = value);
      const { element } = createSpin({ value: wanted[name], min, max, onChange }, life);
      return make('label', 'paint-size', text(key), element, make('span', 'paint-unit', unit));
    };
    return [
      group(text('stretchGroup'), row('across', 'across', '%', 1, 500), row('down', 'down', '%', 1, 500)),
      group(text('skewGroup'), row('leanAcross', 'across', '°', -80, 80), row('leanDown', 'down', '°', -80, 80)),
    ];
  };
  dialog(session, 'paint_stretch_', 'paint.stretchTitle', content, () => {
    const { across, down, leanAcross, leanDown } = wanted;
    // Untouched values end here without a transform. The bare return gives undefined, not false,
    // so the dialog still closes.
    if (across === 100 && down === 100 && leanAcross === 0 && leanDown === 0) return;
    // The steps nest from the inside out: stretch, slant across, slant down. The angles therefore
    // apply to the stretched picture; slanting first would let an uneven stretch alter them.
    transform(session, (picture, ground) =>
      skewDown(skew(stretch(picture, across, down), leanAcross, ground), leanDown, ground),
    );
  });
}
