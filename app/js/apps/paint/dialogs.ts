import type { Lifetime } from '../../lib/lifetime.ts';
import { createSpin } from '../../shell/controls/create-spin.ts';
import { group, optionButtons, pushButton } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { t } from '../../shell/texts.ts';
import { newWindowId } from '../../shell/window-id.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { largestSide } from './drawing.ts';
import type { PaintSession } from './session.ts';
import { flip, rotate, skew, skewDown, stretch } from './transforms.ts';

/** A small dialog with OK and Cancel. OK leaves it open when `onOk` answers false. */
function dialog(
  session: PaintSession,
  idPrefix: string,
  title: string,
  fill: (life: Lifetime) => readonly HTMLElement[],
  onOk: (root: HTMLElement) => unknown,
): WindowRecord {
  const id = newWindowId(idPrefix);
  const close = () => winManager.closeWindow(id);
  const life = session.win.life.child();
  const root = make('div', 'paint-dialog', ...fill(life));
  const ok = () => onOk(root) !== false && close();
  root.append(
    make(
      'div',
      'dialog-buttons',
      pushButton(t('btn.ok'), ok, 'is-default'),
      pushButton(t('btn.cancel'), close, 'is-cancel'),
    ),
  );
  const opened = winManager.createWindow({
    id,
    title,
    width: 'auto',
    isDialog: true,
    parent: session.win.id,
    content: root,
  });
  opened.life.onEnd(() => life.end());
  root.querySelector<HTMLElement>('input')?.focus();
  root.querySelector<HTMLInputElement>('input.field')?.select();
  return opened;
}

function sizeField(name: string, label: string, value: number): HTMLLabelElement {
  const field = make('input', 'field');
  field.name = name;
  field.value = String(value);
  field.inputMode = 'numeric';
  return make('label', 'paint-size', label, field);
}

export function attributesDialog(session: PaintSession): void {
  const { width, height } = session.canvas;
  const sizes = make(
    'div',
    'paint-sizes',
    sizeField('width', t('paint.attrWidth'), width),
    sizeField('height', t('paint.attrHeight'), height),
  );
  const units = group(t('paint.attrUnits'), ...optionButtons([['pels', t('paint.attrPels')]], 'pels', () => {}));
  dialog(
    session,
    'paint_attr_',
    t('paint.attrTitle'),
    () => [sizes, units],
    (root) => {
      const read = (name: string) =>
        Math.min(largestSide, Number.parseInt(root.querySelector<HTMLInputElement>(`[name=${name}]`)!.value, 10));
      const [w, h] = [read('width'), read('height')];
      if (!(w > 0 && h > 0)) return false;
      session.commitAll();
      session.pushUndo();
      session.resize(w, h, session.bg);
      return true;
    },
  );
}

const turns = {
  horizontal: (picture: HTMLCanvasElement) => flip(picture, 'horizontal'),
  vertical: (picture: HTMLCanvasElement) => flip(picture, 'vertical'),
  right: (picture: HTMLCanvasElement) => rotate(picture, 90),
  half: (picture: HTMLCanvasElement) => rotate(picture, 180),
  left: (picture: HTMLCanvasElement) => rotate(picture, 270),
};

export function flipDialog(session: PaintSession): void {
  let chosen: keyof typeof turns = 'horizontal';
  const names = Object.keys(turns) as (keyof typeof turns)[];
  const buttons = optionButtons(
    names.map((name) => [name, t(`paint.turn.${name}`)] as const),
    chosen,
    (name) => (chosen = name),
  );
  dialog(
    session,
    'paint_flip_',
    t('paint.flipTitle'),
    () => [group(t('paint.flipGroup'), ...buttons)],
    () => session.transform(turns[chosen]),
  );
}

interface Distortion {
  across: number;
  down: number;
  leanAcross: number;
  leanDown: number;
}

export function stretchDialog(session: PaintSession): void {
  const wanted: Distortion = { across: 100, down: 100, leanAcross: 0, leanDown: 0 };
  const fill = (life: Lifetime) => {
    const row = (name: keyof Distortion, label: string, unit: string, min: number, max: number) => {
      const onChange = (value: number) => (wanted[name] = value);
      const spin = createSpin({ value: wanted[name], min, max, onChange }, life);
      return make('label', 'paint-size', label, spin.element, unit);
    };
    const [across, down] = [t('paint.across'), t('paint.down')];
    return [
      group(t('paint.stretchGroup'), row('across', across, '%', 1, 500), row('down', down, '%', 1, 500)),
      group(t('paint.skewGroup'), row('leanAcross', across, '°', -80, 80), row('leanDown', down, '°', -80, 80)),
    ];
  };
  dialog(session, 'paint_stretch_', t('paint.stretchTitle'), fill, () => {
    const { across, down, leanAcross, leanDown } = wanted;
    if (across === 100 && down === 100 && leanAcross === 0 && leanDown === 0) return;
    session.transform((picture, ground) =>
      skewDown(skew(stretch(picture, across, down), leanAcross, ground), leanDown, ground),
    );
  });
}
