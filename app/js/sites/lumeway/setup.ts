/*
 * Brings the game's installer into the Downloads folder and runs the wizard that installs the game
 * from it. A download is a window with a timer, which saves the file when it is through. The
 * wizard goes from welcome over licence and folder to the copy, redrawing its whole window at each
 * step, and the copy itself moves it on to the end or back to the folder page. One Wizard object,
 * kept in this module while its window is open, carries the state, and closing the window in the
 * middle leads through the same question as the cancel button.
 */
import '../../../css/setup.css';
import { make } from '#lib/make.ts';
import { gameManager } from '#shell/catalogue.ts';
import { createProgress } from '#shell/controls/create-progress.ts';
import { checkBox } from '#shell/controls/form.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { Icons } from '#shell/icons.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { licence, mapFiles, setupFiles, textFiles } from './content.ts';

const id = 'lumeway98';
const title = 'Установка Stellane: Lumeway 98';
export const installer = 'Lumeway98_Setup.exe';
/**
 * The same place as folder below, written for the eye; the two have to be changed together.
 */
export const installFolder = 'C:\\Games\\Lumeway98';
const folder: FilePath = ['My Computer', 'C:', 'Games', 'Lumeway98'];
const documents: FilePath = ['My Computer', 'C:', 'My Documents'];
/**
 * The site takes a window with this id as the sign that a download is running.
 */
export const downloadWindow = `app_download_${id}`;
const everyFile = 300;

export type Step = 'already' | 'welcome' | 'license' | 'folder' | 'copy' | 'done';
/**
 * The steps that the button walks through. 'already' and 'done' are left out, because the first is
 * where a wizard may start and the second is reached by a finished copy.
 */
const order: readonly Step[] = ['welcome', 'license', 'folder', 'copy'];

interface Copying {
  /** Files copied so far. */
  n: number;
  /**
   * While this is set the timer goes on ticking, but no file is counted.
   */
  paused: boolean;
  stop(): void;
}
interface Wizard {
  step: Step;
  /**
   * Kept here and not in the check box, since the page is built anew at each drawing.
   */
  accepted: boolean;
  win: WindowRecord;
  copying?: Copying | undefined;
  /** Somebody has agreed to leave it. */
  isLeft?: boolean;
}

// ── The installer's file ──

/** The Downloads folder, made when it is missing; false without a place for it. */
export function ensureDownloads(): FilePath | undefined {
  const downloads = [...documents, 'Downloads'];
  if (vfs.resolvePath(downloads)) return downloads;
  // Without My Documents nothing is made, and the caller gets undefined, as it does when the
  // folder cannot be written.
  if (!vfs.resolvePath(documents)?.children) return undefined;
  const node = { type: 'folder' as const, name: 'Downloads', icon: 'folder-downloads', children: {} };
  return vfs.writeFile(documents, 'Downloads', node) ? downloads : undefined;
}

/** Answers whether it really lies there. */
export function saveInstaller(): boolean {
  const downloads = ensureDownloads();
  const file = {
    type: 'executable' as const,
    name: installer,
    icon: 'setup-installer',
    app: 'lumewaysetup',
    size: '3.1 MB',
    content: `setup:${id}`,
  };
  if (!downloads || !vfs.writeFile(downloads, installer, file)) return false;
  // Both views are refreshed after the write, so that they find the new file.
  window.appExplorer?.refresh?.();
  window.desktop?.renderIcons?.();
  return true;
}
/**
 * Asks the file system each time, so the site notices when the file has been deleted.
 */
export const hasInstaller = (): boolean => vfs.exists([...documents, 'Downloads'], installer);

export const mirrors = {
  moscow: { name: 'Москва', speed: 5.1, note: 'быстрее всех' },
  novosibirsk: { name: 'Новосибирск', speed: 3.8, note: 'ночью даже ничего' },
  shanghai: { name: 'Шанхай', speed: 1.9, note: 'днём перегружен' },
} as const;
export type Mirror = keyof typeof mirrors;

/**
 * 3174 / 1024 gives the 3.1 MB that the texts speak of.
 */
const kilobytes = 3174;
/** As fast as the machine's other downloads; the slower mirrors take their time in proportion. */
const kilobytesASecond = 480;

/** The window of the running download; closing it breaks it off. */
export function download(mirror: Mirror, finished: (isKept: boolean) => void, changed: () => void): WindowRecord {
  const shown = winManager.createWindow({
    id: downloadWindow,
    title: 'Загрузка файла',
    icon: 'folder-downloads',
    width: 340,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  // A window with content belongs to a download already running. It is handed back as it is, and
  // the mirror and callbacks of this call go unused.
  if (shown.body.firstChild) return shown;
  const { name, speed } = mirrors[mirror];
  const progress = createProgress();
  const left = make('div');
  const cancel = make('button', '', 'Отмена');
  cancel.type = 'button';
  cancel.addEventListener('click', () => winManager.closeWindow(shown.id));
  shown.body.append(
    make(
      'div',
      'setup-download',
      make('div', 'setup-file', `Сохранение: ${installer}`),
      make('div', '', `Зеркало: ${name}, ${String(speed).replace('.', ',')} КБ/с`),
      progress.element,
      left,
      make('div', 'dialog-buttons', cancel),
    ),
  );
  const begun = performance.now();
  // Moscow gets the full 480 KB a second and is through in about 6.6 seconds; Shanghai gets 480 *
  // 1.9 / 5.1, about 179, and needs nearly 18.
  const pace = (kilobytesASecond * speed) / mirrors.moscow.speed;
  const step = () => {
    // Reckoned from the clock and not from the number of ticks, so a late timer does not slow the
    // download; the cap keeps the bar from passing its end.
    const done = Math.min(kilobytes, ((performance.now() - begun) / 1000) * pace);
    progress.value = done / kilobytes;
    // The time left follows the mirror's advertised speed, not the real pace: Moscow begins at 11
    // minutes, from 3174 / 5.1 / 60 rounded up.
    const minutes = Math.ceil((kilobytes - done) / speed / 60);
    left.textContent = `Осталось: ${minutes} мин (${(done / 1024).toFixed(1).replace('.', ',')} из 3,1 МБ)`;
    if (done < kilobytes) return;
    // The timer stops first, so the file is saved once; a window closed by hand never gets here
    // and leaves no file.
    stop();
    winManager.closeWindow(shown.id);
    finished(saveInstaller());
  };
  const stop = shown.life.every(200, step);
  // Drawn once at once, or the line would stay blank for the first 200 ms. The timer has to be set
  // before, as step uses stop.
  step();
  shown.life.onEnd(() => queueMicrotask(changed)); // By then the window is gone, and the file is there.
  return shown;
}

// ── The wizard ──

let wizard: Wizard | undefined;

/** Puts the game among the installed ones, with the files that only this setup brings. */
export function install(): boolean {
  const { state } = gameManager;
  // The checks keep a second installation from listing the game twice.
  for (const list of [state.purchased, state.downloaded]) if (!list.includes(id)) list.push(id);
  gameManager.saveState();
  if (!gameManager.finishInstallation(id)) return false;
  const maps = window.Lumeway98?.MAPS ?? {};
  for (const name of setupFiles) {
    const map = mapFiles[name];
    // A file is either a ready text or the rows of one of the game's maps. A name with neither is
    // shown during the copy but not written, and so are the maps when the engine is not loaded.
    const text = textFiles[name] ?? (map && maps[map]?.rows.join('\n'));
    if (text) vfs.writeFile(folder, name, text);
  }
  window.soundSys?.playDing?.();
  return true;
}

export function openReadme(): void {
  // Read from the folder, so it shows the file as it now is, and nothing happens if it has been
  // removed.
  const content = vfs.resolvePath(folder)?.children?.['README.TXT']?.content;
  if (typeof content === 'string') window.appNotepad?.openWithContent?.('README.TXT', content);
}

/** One file every 300 ms; a new copy takes the place of an older one. */
export function copyFiles(own: Wizard): void {
  own.copying?.stop();
  const copying: Copying = { n: 0, paused: false, stop: () => {} };
  own.copying = copying;
  copying.stop = own.win.life.every(everyFile, () => {
    // The second test silences a copy that has been replaced by a newer one.
    if (copying.paused || own.copying !== copying) return;
    copying.n++;
    showCopied(own);
    if (copying.n < setupFiles.length) return;
    copying.stop();
    // Emptied before the page is drawn: renderWizard starts a copy only when there is none, so a
    // retry from the folder page depends on it.
    own.copying = undefined;
    own.step = install() ? 'done' : 'folder'; // A full disk can be tidied meanwhile.
    renderWizard(own);
  });
}
function showCopied({ win, copying }: Wizard): void {
  const n = copying?.n ?? 0;
  const line = win.body.querySelector('.setup-file');
  const bar = win.body.querySelector<HTMLElement>('.progress-bar');
  // Names the file just copied: at n = 3 it is the third, index 2. At 0 the first name stands
  // there already.
  if (line) line.textContent = `${installFolder}\\${setupFiles[Math.min(setupFiles.length, Math.max(1, n)) - 1]}`;
  if (bar) bar.style.width = `${Math.round((n / setupFiles.length) * 100)}%`;
}

export function wizardNext(own = wizard): void {
  if (!own) return;
  const { win, step } = own;
  const launch = () => void gameManager.getGame(id)?.launch?.();
  if (step === 'already') {
    winManager.closeWindow(win.id);
    launch();
  } else if (step === 'done') {
    // The boxes are read before the window closes, because they are looked up in its body.
    const isChecked = (name: string) => win.body.querySelector<HTMLInputElement>(`#${name}`)?.checked === true;
    const [wantsReadme, wantsGame] = [isChecked('lumeway_readme'), isChecked('lumeway_run')];
    winManager.closeWindow(win.id);
    if (wantsReadme) openReadme();
    if (wantsGame) launch();
  } else if (step !== 'copy' && (step !== 'license' || own.accepted)) {
    // The copy is excluded above, so there is a next step here: 'welcome' leads to 'license',
    // 'folder' to 'copy'.
    own.step = order[order.indexOf(step) + 1]!;
    renderWizard(own);
  }
}

const isFree = (step: Step) => ['already', 'welcome', 'done'].includes(step);

/** Nothing is lost on the first page and on the last; between them one is asked, and a running copy waits. */
export function wizardCancel(own = wizard): void {
  if (!own) return;
  const { win, step, copying } = own;
  if (isFree(step)) {
    copying?.stop();
    winManager.closeWindow(win.id);
    return;
  }
  if (copying) copying.paused = true;
  // Lets the copy go on from the file where it stopped.
  const stay = () => {
    if (copying) copying.paused = false;
  };
  const question = winManager.openDialog({
    title,
    icon: 'warning',
    message: 'Прервать установку? Игра не будет установлена.',
    parent: win.id,
    buttons: [
      {
        text: 'Да',
        primary: true,
        onClick: () => {
          copying?.stop();
          // Set before closing, or beforeClose would refuse and ask again.
          own.isLeft = true;
          winManager.closeWindow(win.id);
        },
      },
      { text: 'Нет', onClick: stay },
    ],
  });
  // However the question goes away, the pause must end. After “Нет” this runs a second time, and
  // after “Да” the copy has been stopped, so neither does harm.
  question.life.onEnd(stay);
}

const paragraphs = (...texts: string[]) => texts.map((text) => make('p', '', text));
const heading = (text: string) => make('h2', '', text);

function pageOf(own: Wizard): (Node | string)[] {
  switch (own.step) {
    case 'already':
      return [heading('Игра уже установлена'), ...paragraphs('Экспресс стоит на своём месте. Можно просто ехать.')];
    case 'welcome':
      return [
        heading('Добро пожаловать в Экспресс'),
        ...paragraphs(
          'Программа установит «Stellane: Lumeway 98», версия 1.8.',
          'Закройте остальные программы. Или не закрывайте, они тоже хотят посмотреть.',
        ),
      ];
    case 'license': {
      const text = make('textarea', 'field');
      Object.assign(text, { readOnly: true, value: licence, rows: 9 });
      // Ticking the box switches the button directly, without drawing the page again.
      const accept = checkBox('Принимаю условия соглашения', own.accepted, (isOn) => {
        own.accepted = isOn;
        own.win.body.querySelector<HTMLButtonElement>('.is-default')!.disabled = !isOn;
      });
      return [heading('Лицензионное соглашение'), text, accept.element];
    }
    case 'folder': {
      const field = make('input', 'field');
      Object.assign(field, { readOnly: true, value: installFolder });
      return [
        heading('Папка установки'),
        ...paragraphs('Файлы будут скопированы сюда:'),
        field,
        ...paragraphs('Требуется на диске: 3,1 МБ'),
      ];
    }
    case 'copy':
      return [
        heading('Копирование файлов'),
        make('div', 'setup-file', `${installFolder}\\${setupFiles[0]}`),
        createProgress().element,
      ];
    default: {
      // wizardNext finds both boxes by these ids and reads them at the end, so they need no
      // handlers.
      const run = checkBox('Запустить игру', true, () => {});
      const readme = checkBox('Показать README.TXT', false, () => {});
      run.input.id = 'lumeway_run';
      readme.input.id = 'lumeway_readme';
      return [
        heading('Установка завершена'),
        ...paragraphs('Место четырнадцать. Дата не указана.'),
        run.element,
        readme.element,
      ];
    }
  }
}

function renderWizard(own: Wizard): void {
  const { win, step } = own;
  const banner = make('div', 'setup-picture');
  banner.innerHTML = Icons[id] ?? '';
  const next = make('button', 'is-default', step === 'already' ? 'Играть' : step === 'done' ? 'Готово' : 'Далее >');
  const cancel = make('button', '', step === 'already' ? 'Закрыть' : 'Отмена');
  next.type = cancel.type = 'button';
  next.disabled = step === 'copy' || (step === 'license' && !own.accepted);
  next.addEventListener('click', () => wizardNext(own));
  cancel.addEventListener('click', () => wizardCancel(own));
  win.body.replaceChildren(
    make(
      'div',
      'setup',
      banner,
      make('div', 'setup-page', ...pageOf(own)),
      make('div', 'dialog-buttons', next, cancel),
    ),
  );
  next.focus();
  // The copy starts when its page is first drawn, after the line and the bar it updates are in
  // place.
  if (step === 'copy' && !own.copying) copyFiles(own);
}

/** Opens the wizard; what is installed already can only be played. */
export function openSetup(): WindowRecord {
  const win = winManager.createWindow({
    id: 'lumeway_setup',
    title,
    icon: 'setup-installer',
    width: 470,
    height: 310,
    resizable: false,
    maximizable: false,
  });
  // The wizard is already open: its window is handed back with its step untouched.
  if (win.body.firstChild) return win;
  const own: Wizard = { step: gameManager.isInstalled(id) ? 'already' : 'welcome', accepted: false, win };
  wizard = own;
  // Closing by the window's own button asks the same question; false keeps the window until the
  // answer, which then closes it with isLeft set.
  win.beforeClose = () => {
    if (own.isLeft || isFree(own.step)) return true;
    wizardCancel(own);
    return false;
  };
  win.life.onEnd(() => {
    own.copying?.stop();
    // Cleared only while it is still this one, so a late end cannot wipe out a newer wizard.
    if (wizard === own) wizard = undefined;
  });
  renderWizard(own);
  return win;
}
export const setupState = (): Readonly<Wizard> | undefined => wizard;
