/*
 * Builds the window in which a report is written, and ties its controls to `app.draft`. Input goes
 * into the draft at once, because `fill` creates the controls anew from it whenever the language
 * callback runs. In the other direction, the app reports a new picture, save or busy state through
 * the methods of `app.view`. These end in `sync`, which works out which buttons are usable and how
 * many attachments count. Sending, saving and cancelling are left to the app.
 */
import './bugreport.css';
import { sizeText } from '#shell/backup/size-text.ts';
import { readSettings } from '#shell/bugreport/settings.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { dialogKeys } from '#shell/controls/keys.ts';
import { make } from '#shell/controls/make.ts';
import { allPrograms } from '#shell/programs.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppBugReport } from './bugreport.ts';
import type { ReportKind } from './collect.ts';
import { openMarks } from './marks-window.ts';
import type { ReportedProgram } from './program-of.ts';

/** The one in question, then what is open, the shell, and what may not even have opened. */
function listPrograms(first: ReportedProgram): ReportedProgram[] {
  // Dialogs are left out, which also keeps the marks window from being offered as a program.
  const open = [...winManager.windows.values()]
    .filter(({ options }) => !options.isDialog)
    .map(({ id, title }) => ({ key: id, id, name: title }));
  const shell = { key: 'shell', id: '', name: t('bugreport.shell') };
  const others = allPrograms()
    .map(({ id, title }) => ({ key: id, id: '', name: t(title) }))
    .sort((one, other) => one.name.localeCompare(other.name));
  // The first entry with a name wins. An open program therefore keeps its window id, and its
  // second entry from `allPrograms`, which has an empty id, is dropped. `Set.add` returns the set,
  // which is truthy, so the filter tests and records in one expression.
  const names = new Set<string>();
  return [first, ...open, shell, ...others].filter(({ name }) => !names.has(name) && names.add(name));
}

/** As it is called now: the language may have changed. */
function named(program: ReportedProgram): ReportedProgram {
  // A program whose window has closed since then keeps the name it had.
  const name = program.key === 'shell' ? t('bugreport.shell') : winManager.windows.get(program.id)?.title;
  return { ...program, name: name ?? program.name };
}

const row = (label: string, control: HTMLElement) => make('label', 'br-row', make('span', '', label), control);

export function openReportWindow(app: AppBugReport): void {
  const { draft } = app;
  if (!draft) return;
  const opened = winManager.createWindow({
    id: app.WIN_ID,
    title: t('bugreport.title'),
    icon: 'bugreport',
    width: 470,
    height: 'auto',
    resizable: false,
    maximizable: false,
    accessKeys: true,
  });
  // Content in the body means that this window was already open and set up. Going on would attach
  // the handlers a second time.
  if (opened.body.firstChild) return;
  const { life } = opened;
  dialogKeys(opened.element, () => app.cancel(), life);
  // A request to close takes the same path as the dialog keys and the Cancel button, through
  // `app.cancel`.
  opened.beforeClose = () => {
    app.cancel();
    return false;
  };
  // Only typed text counts as unsaved, and spaces alone do not. A changed kind or drawn marks do
  // not count either.
  askBeforeLeaving(life, () => Boolean(draft.title.trim() || draft.text.trim()));
  // The marks window edits this same draft, so it must not outlive it.
  life.onEnd(() => {
    app.view = undefined;
    app.draft = undefined;
    winManager.closeWindow(app.MARKS_ID);
  });
  showInLanguage(life, () => {
    winManager.setTitle(opened.id, t('bugreport.title'));
    fill(app, draft, opened);
  });
}

function fill(app: AppBugReport, draft: NonNullable<AppBugReport['draft']>, opened: WindowRecord): void {
  const { life } = opened;
  draft.program = named(draft.program);
  const programs = listPrograms(draft.program);
  // The values are positions in `programs`, not keys, and 0 is the draft's current program. A
  // value that matches no entry leaves the program as it was.
  const where = createSelect(
    {
      items: programs.map(({ name }, index) => ({ label: name, value: String(index) })),
      onChange: (index) => app.chooseProgram(programs[Number(index)] ?? draft.program),
    },
    life,
  );
  const kind = createSelect(
    {
      items: app.kindOptions(),
      value: draft.kind,
      onChange: (value) => {
        draft.kind = value as ReportKind;
      },
    },
    life,
  );
  const title = make('input', 'field');
  title.maxLength = 120;
  title.value = draft.title;
  // The title needs `sync`, since a blank one disables sending. The details below affect no button
  // and are just stored.
  title.addEventListener('input', () => {
    draft.title = title.value;
    sync();
  });
  const text = make('textarea', 'field');
  text.rows = 5;
  text.value = draft.text;
  text.addEventListener('input', () => {
    draft.text = text.value;
  });

  const preview = make('canvas', 'br-preview');
  Object.assign(preview, { width: 160, height: 120 });
  const noShot = make('div', 'br-note', t('bugreport.noShot'));
  const shot = checkBox(t('bugreport.shot'), draft.withShot, (isOn) => {
    draft.withShot = isOn;
    sync();
  });
  const saves = checkBox(t('bugreport.saves'), draft.withSave, (isOn) => {
    draft.withSave = isOn;
    sync();
  });
  const saveSize = make('span');
  saves.element.append(' ', saveSize);
  const count = make('div', 'br-count');
  const mark = pushButton(t('bugreport.mark'), () => openMarks(app, 'marks'));
  const hide = pushButton(t('bugreport.hide'), () => openMarks(app, 'hides'));
  const retake = pushButton(t('bugreport.retake'), () => app.retake());
  const data = pushButton(t('bugreport.data'), () => app.showData());
  const list = pushButton(t('bugreport.sentList'), () => app.openSent());
  const status = make('div', 'br-status');
  const send = pushButton(
    t(readSettings().address ? 'bugreport.send' : 'bugreport.keep'),
    () => app.send(),
    'is-default',
  );
  const toFile = pushButton(t('bugreport.toFile'), () => app.saveToFile());
  const cancel = pushButton(t('btn.cancel'), () => app.cancel(), 'is-cancel');

  function sync(): void {
    const { busy } = app;
    const hasPicture = app.draft?.shot.canvas !== undefined;
    for (const button of [toFile, cancel, retake, data]) button.disabled = busy;
    for (const button of [mark, hide]) button.disabled = busy || !hasPicture;
    send.disabled = busy || !title.value.trim();
    // A ticked box that is disabled does not count: with both boxes ticked but no picture taken,
    // the count is 1.
    const attached = [shot, saves].filter(({ input }) => input.checked && !input.disabled).length;
    count.textContent = t('bugreport.count', attached);
  }

  // Replaced on each `fill`, so the app reaches the controls now on screen and not those of the
  // previous language.
  app.view = {
    window: opened,
    preview,
    showDraft() {
      const hasPicture = draft.shot.canvas !== undefined;
      // The tick follows the draft even while the box is disabled, so the choice still holds once
      // there is a picture.
      Object.assign(shot.input, { disabled: !hasPicture, checked: draft.withShot });
      noShot.hidden = hasPicture;
      app.drawThumb();
      sync();
    },
    showSave() {
      const { save, live } = draft;
      saves.input.disabled = !save?.archive;
      // Changes the draft and not just the box, because `collect` looks at `withSave` for both the
      // archive and the live state.
      if (!save) draft.withSave = false;
      saves.input.checked = draft.withSave;
      saveSize.textContent = save?.archive
        ? `(${sizeText(save.size)}${live === undefined ? '' : t('bugreport.withLive')})`
        : '';
      sync();
    },
    showBusy(said) {
      status.textContent = said;
      status.hidden = !said;
      sync();
    },
  };

  const pictures = make('div', 'br-pictures', preview, noShot);
  const buttons = make('div', 'br-column', mark, hide, retake);
  const chosen = make('div', 'br-column br-chosen', shot.element, saves.element, count, data);
  opened.body.replaceChildren(
    make(
      'div',
      'br',
      row(t('bugreport.where'), where.element),
      row(t('bugreport.kind'), kind.element),
      row(t('bugreport.short'), title),
      make('label', 'br-details', t('bugreport.details'), text),
      group(t('bugreport.attach'), make('div', 'br-attach', pictures, buttons, chosen)),
      status,
      make('div', 'dialog-buttons', list, make('span', 'br-gap'), send, toFile, cancel),
    ),
  );
  // These come after `app.view` is set and bring the new controls in line with the draft. The
  // empty status text hides its line.
  app.view.showDraft();
  app.view.showSave();
  app.view.showBusy('');
  // Runs on every `fill`, so a change of language also moves the focus back to the title.
  title.focus();
}
