/*
 * Builds the sheet where a sound file is given to each system event, singly or by a whole scheme.
 * All controls share one working copy holding the file list and the chosen event: a control
 * changes the copy, and the follower in eventsPage redraws every control from it. Nothing outside
 * the sheet changes until apply, which stores the list and then puts it into effect. Files are
 * matched to events purely by position in soundEvents.
 */
import './sounds.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make, picture, setTip } from '#shell/controls/make.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths } from '#shell/files.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { vfsCommandFor } from '#shell/start-menu/commands.ts';
import { addTexts, t } from '#shell/texts.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import {
  applySoundFiles,
  filesOfScheme,
  isOwnSound,
  loadSoundFiles,
  none,
  playSoundFile,
  saveSoundFiles,
  soundEvents,
  soundFiles,
} from './events.ts';

addTexts({
  'sounds.title': ['Свойства: Звук', 'Sounds Properties'],
  'sounds.events': ['События', 'Events'],
  'sounds.event': ['Событие:', 'Event:'],
  'sounds.sound': ['Звук', 'Sound'],
  'sounds.name': ['Файл:', 'Name:'],
  'sounds.play': ['Прослушать', 'Preview'],
  'sounds.schemes': ['Схемы', 'Schemes'],
  'sounds.scheme.orvane': ['Стандартная Orvane', 'Orvane Default'],
  'sounds.scheme.nosounds': ['Без звука', 'No Sounds'],
  'sounds.scheme.own': ['Своя', 'Your Own'],
  'sounds.none': ['(Нет)', '(None)'],
  'sounds.files': ['Звуки', 'Sounds'],
  'sounds.asterisk': ['Звёздочка', 'Asterisk'],
  'sounds.stop': ['Критическая ошибка', 'Critical Stop'],
  'sounds.default': ['Стандартный звук', 'Default Sound'],
  'sounds.exclamation': ['Восклицание', 'Exclamation'],
  'sounds.exit': ['Завершение работы Orvane', 'Exit Orvane'],
  'sounds.open': ['Открытие программы', 'Open Program'],
  'sounds.question': ['Вопрос', 'Question'],
  'sounds.start': ['Запуск Orvane', 'Start Orvane'],
  'sounds.recycle': ['Очистка корзины', 'Empty Recycle Bin'],
});

/**
 * A user's own sound is kept as a full command line but shown by its last part: C:\My
 * Documents\HELLO.WAV becomes HELLO.WAV. The marker for silence is a stored value, so it is
 * swapped for a translated word here.
 */
const nameOf = (file: string) => (file === none ? t('sounds.none') : (file.split('\\').at(-1) ?? file));
/**
 * The scheme isn't stored but worked out from the files. Every event must match, so giving Default
 * Sound CHORD.WAV in place of DING.WAV fits neither named scheme and yields own.
 */
const schemeOf = (files: readonly string[]) =>
  ['orvane', 'nosounds'].find((scheme) => filesOfScheme(scheme).every((file, index) => file === files[index])) ?? 'own';

interface Assigned {
  /**
   * One entry for each of soundEvents, in the same order; replaced as a whole, never edited in
   * place.
   */
  files: readonly string[];
  /** The event that the file list speaks of. */
  event: number;
}

export function openSoundsApplet(): void {
  const working = new WorkingCopy<Assigned>({ files: loadSoundFiles(), event: 0 });
  const sheet = openPropertySheet({
    id: 'app_sounds',
    title: 'sounds.title',
    icon: 'sounds',
    width: 396,
    height: 348,
    pages: [{ title: 'sounds.events', content: (life) => eventsPage(working, life, () => sheet?.setChanged(true)) }],
    // Saving serves the next load, while applying rewires the cues of the running session; either
    // one alone would leave the two out of step.
    apply: () => {
      saveSoundFiles(working.value.files);
      applySoundFiles(working.value.files);
    },
  });
}

function eventsPage(working: WorkingCopy<Assigned>, life: Lifetime, changed: () => void): HTMLElement {
  const indexes = soundEvents.map((_, index) => index);
  const assign = (files: readonly string[]) => {
    working.change({ files });
    changed();
  };
  // Only the entry of the chosen event is swapped; map builds a new list, so the one held before
  // stays untouched.
  const assignFile = (file: string) =>
    assign(working.value.files.map((old, at) => (at === working.value.event ? file : old)));
  const fileOf = (event: number) => working.value.files[event] ?? none;
  const events = createList<number>(
    {
      columns: [{ label: '', text: (index) => t(soundEvents[index]?.title ?? ''), width: 280 }],
      icon: (index) => (fileOf(index) === none ? '' : 'speaker'),
      withoutHeader: true,
      // Picking a row moves the selection without calling changed, since it alters no setting. The
      // explicit test against undefined lets the first event, index 0, through.
      onChoose: ([event]) => event !== undefined && working.change({ event }),
    },
    life,
  );
  events.element.style.height = '157px';
  const file = createSelect(
    {
      items: [],
      width: 150,
      name: t('sounds.name'),
      onChange: (value) => assignFile(value),
    },
    life,
  );
  const browse = pushButton(t('btn.browse'), () =>
    fileDialog.show({
      mode: 'open',
      path: paths.documents,
      filters: [{ label: t('sounds.files'), exts: ['wav', 'mp3'] }],
      // The picked file becomes a command line, the form that isOwnSound recognises by its drive
      // letter.
      onOk: (path, key) => assignFile(vfsCommandFor(path, key)),
    }),
  );
  const preview = pushButton('', () => playSoundFile(fileOf(working.value.event)), 'sound-preview');
  preview.append(make('span', 'mark mark-right'));
  setTip(preview, t('sounds.play'));
  const scheme = createSelect(
    {
      items: [],
      width: 200,
      name: t('sounds.schemes'),
      // The own entry merely names the present mixture and has no file list behind it, so choosing
      // it assigns nothing.
      onChange: (chosen) => chosen !== 'own' && assign(filesOfScheme(chosen)),
    },
    life,
  );
  const caption = make('legend');
  // The one place where the controls are brought in line with the working copy, so a handler needs
  // only to change the copy.
  working.follow(life, () => {
    const { event, files } = working.value;
    events.show(indexes);
    events.choose([event]);
    // Own sounds are offered as long as some event uses them. The Set keeps a file given to two
    // events from being listed twice.
    const offeredFiles = [...soundFiles, ...new Set(files.filter(isOwnSound))];
    file.show(offeredFiles.map((value) => ({ value, label: nameOf(value) })));
    file.value = fileOf(event);
    preview.disabled = fileOf(event) === none;
    caption.textContent = `${t('sounds.sound')}: ${t(soundEvents[event]?.title ?? '')}`;
    const current = schemeOf(files);
    // The own entry appears only while the files match no named scheme; picking a named one makes
    // it vanish at the next redraw.
    const offered = ['orvane', 'nosounds', ...(current === 'own' ? ['own'] : [])];
    scheme.show(offered.map((value) => ({ value, label: t(`sounds.scheme.${value}`) })));
    scheme.value = current;
  });
  return make(
    'div',
    'sheet-page',
    make('div', 'sheet-column sheet-stretch', make('label', '', t('sounds.event')), events.element),
    make(
      'fieldset',
      'group',
      caption,
      make('div', 'sheet-row', picture('sounds', 32), t('sounds.name'), file.element, preview, browse),
    ),
    group(t('sounds.schemes'), scheme.element),
  );
}
