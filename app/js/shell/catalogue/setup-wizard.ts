/*
 * Shows the installation of a catalogue entry as a window with pages for the welcome, the folder,
 * the copying and the end. The page on show is held as a function in `step`: `goTo` swaps it, and
 * a change of language calls it again, so answers and progress live outside the pages. The copying
 * is a timer that moves a bar and names files; `finishInstallation` is called once the bar is
 * full. Closing the window meanwhile leads to a question, steered by `copying` and `isAsking`.
 */
import { checkBox } from '../controls/form.ts';
import '../../../css/setup.css';
import { type CatalogueEntry, gameManager } from '../catalogue.ts';
import { createProgress } from '../controls/create-progress.ts';
import { make, picture } from '../controls/make.ts';
import { showInLanguage, t } from '../texts.ts';
import { type WindowRecord, winManager } from '../windows.ts';
import { developerOf } from './developer.ts';
import { installedFiles } from './installed-files.ts';
import { sizeOfEntry, sizeText } from './sizes.ts';
import './texts.ts';

const titleOf = (entry: CatalogueEntry) => entry.title ?? entry.name ?? entry.id;
/**
 * An entry with the folder `Oak` gives `C:\Games\Oak`, or `C:\Program Files\Oak` if it is an app.
 * Without a folder the name of the program file stands in, then the id.
 */
const folderOf = (entry: CatalogueEntry) =>
  `C:\\${entry.isApp ? 'Program Files' : 'Games'}\\${entry.folder ?? entry.targetExe ?? entry.id}`;

/** What the copying step names, one after the other: the files that will be there. */
const copiedFiles = (entry: CatalogueEntry) =>
  entry.folder ? Object.keys(installedFiles(entry, { type: 'executable' })) : [entry.targetExe ?? 'PROGRAM.EXE'];

interface Step {
  /**
   * `show` moves its children into the window and leaves it empty, so each drawing needs a new
   * page.
   */
  page: HTMLElement;
  /** Buttons from left to right; the last but one is the default button. */
  buttons: { text: string; act: () => void; isDefault?: boolean }[];
}

/** Leads through the installation of one entry of the catalogue, step by step. */
export function openSetupWizard(entry: CatalogueEntry): WindowRecord {
  const title = titleOf(entry);
  const wizard = winManager.createWindow({
    id: `app_setup_${entry.id}`,
    title: t('setup.title', title),
    icon: 'setup-installer',
    width: 470,
    height: 300,
    resizable: false,
    maximizable: false,
  });
  // A body with content means that this entry's wizard is already open; building again would put a
  // second frame into it.
  if (wizard.body.firstChild) return wizard;

  const frame = make('div', 'setup');
  const banner = make('div', 'setup-picture');
  banner.append(picture(entry.icon ?? 'setup-installer', 32));
  const place = make('div', 'setup-page');
  const buttons = make('div', 'dialog-buttons');
  frame.append(banner, place, buttons);
  wizard.body.append(frame);

  let copying = false;
  let isAsking = false;
  // Kept here because the checkbox is made anew with its page. An entry without `launch` gets no
  // checkbox, and this stays false.
  let launchAfter = Boolean(entry.launch);
  /** Draws the step that shows now. */
  let step = () => {};
  const goTo = (next: () => void) => {
    step = next;
    next();
  };
  const close = () => winManager.closeWindow(wizard.id);
  const show = ({ page, buttons: offered }: Step) => {
    place.replaceChildren(...page.childNodes);
    buttons.replaceChildren(
      ...offered.map(({ text, act, isDefault }) => {
        const button = make('button', isDefault ? 'is-default' : '');
        button.type = 'button';
        button.textContent = text;
        button.addEventListener('click', act);
        return button;
      }),
    );
    // The copying page has no default button, hence the `?.`.
    buttons.querySelector<HTMLElement>('.is-default')?.focus();
  };
  const cancel = () => ({ text: t('btn.cancel'), act: close });

  // Closing is free while nothing is copied, and refused while the question is open. Otherwise it
  // is refused for now and the question decides.
  wizard.beforeClose = () => {
    if (!copying) return true;
    if (isAsking) return false;
    isAsking = true; // Nothing is copied behind the back of the question.
    // For "yes", the assignment yields false, so `||` goes on to `close()`. By then `copying` is
    // false and `beforeClose` lets the window go.
    const question = winManager.openDialog({
      title: t('setup.title', title),
      icon: 'question',
      message: t('setup.quit'),
      buttons: [
        { text: t('btn.yes'), onClick: () => (copying = false) || close() },
        { text: t('btn.no'), primary: true },
      ],
    });
    // Runs however the question ends, by a button or otherwise; the copying would stand still for
    // good without it.
    question.life.onEnd(() => {
      isAsking = false;
    });
    return false;
  };

  const welcome = () =>
    show({
      page: pageOf(
        t('setup.welcome', title),
        gameManager.isInstalled(entry.id) ? t('setup.again') : t('setup.intro', title),
        entry.developer ? t('setup.by', developerOf(entry)) : '',
      ),
      buttons: [{ text: t('btn.next'), act: () => goTo(chooseFolder), isDefault: true }, cancel()],
    });

  const chooseFolder = () => {
    const page = pageOf(t('setup.where'), t('setup.whereText'));
    const folder = make('input', 'field');
    folder.readOnly = true;
    folder.value = folderOf(entry);
    const needs = make('p');
    needs.textContent = t('setup.needs', sizeText(sizeOfEntry(entry)));
    page.append(folder, needs);
    show({
      page,
      buttons: [
        { text: t('btn.back'), act: () => goTo(welcome) },
        { text: t('btn.next'), act: copy, isDefault: true },
        cancel(),
      ],
    });
  };

  const copy = () => {
    copying = true;
    const files = copiedFiles(entry);
    // The name and the bar are made once, outside the drawing function, so a redraw in another
    // language puts the same elements into the new page and the progress stays.
    const name = make('div', 'setup-file');
    const progress = createProgress();
    goTo(() => {
      const page = pageOf(t('setup.copying'));
      page.append(name, progress.element);
      show({ page, buttons: [cancel()] });
    });
    let done = 0;
    const stop = wizard.life.every(60, () => {
      if (isAsking) return;
      done += 0.02 + Math.random() * 0.03;
      progress.value = done;
      // With four files and `done` at 0.6, the index is floor(2.4) = 2, the third file. The last
      // tick can reach 4, which `Math.min` holds at 3.
      name.textContent = `${folderOf(entry)}\\${files[Math.min(files.length - 1, Math.floor(done * files.length))]}`;
      if (done < 1) return;
      stop();
      copying = false;
      goTo(gameManager.finishInstallation(entry.id) ? finished : chooseFolder); // A full disk can be tidied meanwhile.
    });
  };

  const finished = () => {
    const page = pageOf(t('setup.done'), t('setup.doneText', title));
    const launchNow = checkBox(t('setup.launchNow'), launchAfter, (isOn) => {
      launchAfter = isOn;
    });
    launchNow.input.id = 'chk_launch_now';
    if (entry.launch) page.append(launchNow.element);
    const finish = () => {
      close();
      window.soundSys?.playDing?.();
      // A plain timer and not one of `wizard.life`, since the window is closed by then.
      if (launchAfter) setTimeout(() => entry.launch?.(), 300);
    };
    show({ page, buttons: [{ text: t('btn.finish'), act: finish, isDefault: true }] });
  };

  step = welcome;
  // Draws the first page at once and the current one after each change of language, so `step` has
  // to be set before.
  showInLanguage(wizard.life, () => {
    winManager.setTitle(wizard.id, t('setup.title', title));
    step();
  });
  return wizard;
}

/**
 * Empty texts are left out, so a caller may pass '' for a line that does not apply, as `welcome`
 * does without a developer.
 */
function pageOf(heading: string, ...paragraphs: string[]): HTMLElement {
  const page = make('div');
  const title = make('h2');
  title.textContent = heading;
  page.append(title);
  for (const text of paragraphs.filter(Boolean)) {
    const paragraph = make('p');
    paragraph.textContent = text;
    page.append(paragraph);
  }
  return page;
}
