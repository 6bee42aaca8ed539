/*
 * Shows the draft's picture in a dialog where frames are drawn on it, either to point at something
 * or to black it out. A drag is converted from screen positions to picture pixels, previewed on a
 * copy of the draft, and stored in `draft.marks` or `draft.hides` on release. `order` remembers
 * which of the two lists grew last, so that undo takes from the right one. Finished changes also
 * refresh the small preview of the report window through `app.drawThumb`.
 */
import { optionButtons, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppBugReport } from './bugreport.ts';
import { type Area, drawScaled } from './pictures.ts';

/**
 * These are property names of the draft, so `draft[kind]` picks the list directly.
 */
type Kind = 'marks' | 'hides';

/** A press without a movement means nothing. */
const smallest = 4;

/** The picture, large enough to draw frames on it with the mouse. */
export function openMarks(app: AppBugReport, first: Kind): void {
  const { draft } = app;
  const picture = draft?.shot.canvas;
  if (!draft || !picture) return;
  winManager.closeWindow(app.MARKS_ID);
  // The 1 keeps small pictures from being enlarged. A 1920x1080 picture in a 1280x720 view gives
  // min(1220 / 1920, 570 / 1080, 1), about 0.528, and so a surface of 1013x570.
  const scale = Math.min((innerWidth - 60) / picture.width, (innerHeight - 150) / picture.height, 1);
  const opened = winManager.createWindow({
    id: app.MARKS_ID,
    title: t('bugreport.marksTitle'),
    icon: 'bugreport',
    width: 'auto',
    height: 'auto',
    isDialog: true,
    resizable: false,
    parent: app.WIN_ID,
  });
  let kind = first;
  // The draft does not record how marks and hides were mixed, so on reopening the hides count as
  // later. Two marks and one hide give marks, marks, hides, and the first undo removes the hide.
  const order: Kind[] = [...draft.marks.map(() => 'marks' as const), ...draft.hides.map(() => 'hides' as const)];
  const surface = make('canvas', 'br-surface');
  Object.assign(surface, { width: Math.round(picture.width * scale), height: Math.round(picture.height * scale) });
  let undo: HTMLButtonElement | undefined;
  const takeBack = () => {
    const last = order.pop();
    if (last) draft[last].pop();
    draw();
  };

  function draw(drawn?: Area): void {
    // An unfinished frame lives only in this copy, so a cancelled drag leaves nothing to remove
    // from the draft.
    const shown = drawn ? { ...draft!, [kind]: [...draft![kind], drawn] } : draft!;
    drawScaled(surface, shown, true);
    if (undo) undo.disabled = order.length === 0;
    if (!drawn) app.drawThumb();
  }

  surface.addEventListener('pointerdown', (press) => {
    if (press.button !== 0) return;
    // Moves outside the surface keep arriving during the drag, and `place` clamps them to the
    // picture's edge.
    surface.setPointerCapture(press.pointerId);
    const place = (event: PointerEvent) => {
      const { left, top, width, height } = surface.getBoundingClientRect();
      const x = Math.min(1, Math.max(0, (event.clientX - left) / width)) * picture.width;
      const y = Math.min(1, Math.max(0, (event.clientY - top) / height)) * picture.height;
      return { x: Math.round(x), y: Math.round(y) };
    };
    const from = place(press);
    const areaTo = (event: PointerEvent): Area => {
      const to = place(event);
      // Works for a drag in either direction: from (300, 200) to (100, 260) gives x 100, y 200, w
      // 200, h 60.
      return {
        x: Math.min(from.x, to.x),
        y: Math.min(from.y, to.y),
        w: Math.abs(to.x - from.x),
        h: Math.abs(to.y - from.y),
      };
    };
    const drag = new AbortController();
    const { signal } = drag;
    surface.addEventListener('pointermove', (event) => draw(areaTo(event)), { signal });
    surface.addEventListener('pointercancel', () => (drag.abort(), draw()), { signal });
    surface.addEventListener(
      'pointerup',
      (event) => {
        drag.abort();
        const area = areaTo(event);
        if (area.w >= smallest && area.h >= smallest) {
          // Both lists must grow together, or undo would take away the wrong area.
          draft[kind].push(area);
          order.push(kind);
        }
        draw();
      },
      { signal },
    );
  });

  showInLanguage(opened.life, () => {
    winManager.setTitle(opened.id, t('bugreport.marksTitle'));
    const choices = optionButtons(
      [
        ['marks', t('bugreport.marksMark')],
        ['hides', t('bugreport.marksHide')],
      ],
      kind,
      (next) => {
        kind = next;
      },
    );
    undo = pushButton(t('bugreport.marksUndo'), takeBack);
    const ok = pushButton(t('btn.ok'), () => winManager.closeWindow(app.MARKS_ID), 'is-default is-cancel');
    opened.body.replaceChildren(
      make(
        'div',
        'br',
        make('div', 'br-tools', ...choices, make('span', 'br-gap'), undo, ok),
        make('div', 'sunken br-frame', surface),
        make('div', '', t('bugreport.marksHint')),
      ),
    );
    draw();
  });
}
