/*
 * Opens the paint program's dialogs for picture size, turning, and stretching or skewing. Choices
 * are gathered in local variables or input fields while a dialog is open, and the session's
 * picture is touched only from the accept callback. That callback's answer travels through the
 * shared helper to the form dialog, which is how a bad size keeps the window open.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { createSpin } from '../../shell/controls/create-spin.ts';
import { group, optionButtons } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { openFormDialog } from '../../shell/form-dialog.ts';
import { t } from '../../shell/texts.ts';
import { newWindowId } from '../../shell/window-id.ts';
import { largestSide } from './drawing.ts';
import type { PaintSession } from './session.ts';
import { flip, rotate, skew, skewDown, stretch } from './transforms.ts';
import { transform } from './whole-picture.ts';

/** OK leaves the dialog open when `accept` answers false. */
function dialog(
  session: PaintSession,
  idPrefix: string,
  title: string,
  content: (life: Lifetime) => Node[],
  accept: () => unknown,
): void {
  const opened = openFormDialog({
    id: newWindowId(idPrefix),
    title,
    icon: 'paint',
    width: 260,
    parent: session.win.id,
    content,
    accept,
  });
  // There may be no opened dialog to work with, hence the optional steps.
  opened?.window.body.querySelector<HTMLElement>('input')?.focus();
}

/**
 * The field is read when asked, not while typing. "12.7" reads as 12, and an empty field as NaN,
 * which the caller must handle.
 */
function sizeField(label: string, value: number) {
  const input = make('input', 'field');
  input.value = String(value);
  input.inputMode = 'numeric';
  return { element: make('label', 'paint-size', label, input), read: () => Number.parseInt(input.value, 10) };
}

export function attributesDialog(session: PaintSession): void {
  const { canvas } = session;
  const width = sizeField(t('paint.attrWidth'), canvas.width);
  const height = sizeField(t('paint.attrHeight'), canvas.height);
  const content = () => [
    make('div', 'paint-sizes', width.element, height.element),
    group(t('paint.attrUnits'), ...optionButtons([['pels', t('paint.attrPels')]], 'pels', () => {})),
  ];
  dialog(session, 'paint_attr_', t('paint.attrTitle'), content, () => {
    // Sizes above the limit are cut down to it without a message. NaN passes through Math.min and
    // fails the comparison below, so an empty field, zero or a negative number keeps the dialog
    // open.
    const [w, h] = [Math.min(largestSide, width.read()), Math.min(largestSide, height.read())];
    if (!(w > 0 && h > 0)) return false;
    // The undo step has to be taken before the resize, or it would hold the picture at its new
    // size.
    session.commitAll();
    session.pushUndo();
    session.resize(w, h, session.bg);
    return true;
  });
}

/**
 * The keys are also the option values and the ends of the text keys, so a new entry here needs a
 * matching "paint.turn." text.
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
  // Starts on the option shown as selected, so OK without a click flips horizontally.
  let chosen: Turn = 'horizontal';
  const names = (Object.keys(turns) as Turn[]).map((name) => [name, t(`paint.turn.${name}`)] as const);
  const content = () => [group(t('paint.flipGroup'), ...optionButtons(names, chosen, (name) => (chosen = name)))];
  dialog(session, 'paint_flip_', t('paint.flipTitle'), content, () => transform(session, turns[chosen]));
}

export function stretchDialog(session: PaintSession): void {
  // The spins write here as they change, and OK reads the result. These starting values stand for
  // an unchanged picture.
  const wanted = { across: 100, down: 100, leanAcross: 0, leanDown: 0 };
  const content = (life: Lifetime) => {
    const row = (name: keyof typeof wanted, label: string, unit: string, min: number, max: number) => {
      const onChange = (value: number) => (wanted[name] = value);
      const { element } = createSpin({ value: wanted[name], min, max, onChange }, life);
      return make('label', 'paint-size', label, element, make('span', 'paint-unit', unit));
    };
    const [across, down] = [t('paint.across'), t('paint.down')];
    return [
      group(t('paint.stretchGroup'), row('across', across, '%', 1, 500), row('down', down, '%', 1, 500)),
      group(t('paint.skewGroup'), row('leanAcross', across, '°', -80, 80), row('leanDown', down, '°', -80, 80)),
    ];
  };
  dialog(session, 'paint_stretch_', t('paint.stretchTitle'), content, () => {
    const { across, down, leanAcross, leanDown } = wanted;
    // Returns undefined and not false, so the dialog closes without transforming the picture.
    if (across === 100 && down === 100 && leanAcross === 0 && leanDown === 0) return;
    // The order matters: the skews work on the stretched picture, and the downward skew on the one
    // already skewed across. Both get the ground colour as well.
    transform(session, (picture, ground) =>
      skewDown(skew(stretch(picture, across, down), leanAcross, ground), leanDown, ground),
    );
  });
}
