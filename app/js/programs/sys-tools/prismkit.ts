/*
 * Builds a property sheet with pages for the system, the display and the sound, where the latter
 * two carry tests. The facts of each page come from functions that the saved report calls too, so
 * page and report share their wording. The tests run on the lifetime that the sheet hands to the
 * page: the cube takes its frames from it and the second tone its delay.
 */
import { getDisplaySettings } from '#shell/display/settings.ts';
import './sys-tools.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { paths, vfs } from '#shell/files.ts';
import { board } from '#shell/firmware/machine.ts';
import { memoryMegabytes, processorName } from '#shell/machine-facts.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { addTexts, inLanguage, localeTag, type TextPair } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { drawCube } from './cube.ts';

// These keys name the pages of the sheet. They are added as the module loads, which comes before
// openPrismkit can be called.
addTexts({
  'prismkit.system': ['Система', 'System'],
  'prismkit.display': ['Экран', 'Display'],
  'prismkit.sound': ['Звук', 'Sound'],
});

type Fact = readonly [label: TextPair, value: string];

/**
 * The clock is read on each call, so the report carries the time of saving while the page shows
 * the time at which it was built.
 */
const systemFacts = (): Fact[] => [
  [['Дата и время:', 'Current Date/Time:'], new Date().toLocaleString(localeTag())],
  [['Имя компьютера:', 'Computer Name:'], window.OrvanetShell?.computerName ?? ''],
  [['Операционная система:', 'Operating System:'], 'Quorvex Orvane 98 (4.10, Build 1998)'],
  [['Язык:', 'Language:'], inLanguage(['Русский', 'English'])],
  [['Системная плата:', 'System Board:'], board.model],
  [['Процессор:', 'Processor:'], processorName()],
  [['Память:', 'Memory:'], `${memoryMegabytes} MB RAM`],
  [['Версия Prismkit:', 'Prismkit Version:'], 'Prismkit 6.1 (4.06.01.0436)'],
];
const displayFacts = (): Fact[] => {
  const { resolution, colorDepth } = getDisplaySettings();
  // parseInt stops at the first character that is not a digit, so "16bit" gives 16.
  const bits = Number.parseInt(colorDepth, 10);
  return [
    [['Название:', 'Name:'], 'Lumen 3D/98'],
    [['Изготовитель:', 'Manufacturer:'], 'Lumen Graphics'],
    [['Видеопамять:', 'Approx. Total Memory:'], '8.0 MB'],
    [['Режим:', 'Current Display Mode:'], `${resolution.replace('x', ' × ')} (${bits} bit) (85 Hz)`],
    [['Монитор:', 'Monitor:'], 'Quorvex ColorView 15'],
  ];
};
const soundFacts = (): Fact[] => [
  [['Название:', 'Name:'], 'Tonewell PCI 128'],
  [['Драйвер:', 'Driver:'], 'SOUND.DRV 4.05.00.1188'],
  [['Частота:', 'Sample Rate:'], '44 100 Hz'],
];

/**
 * Labels and values become siblings in turn, not rows of their own, so the layout depends on this
 * strict alternation.
 */
const table = (facts: readonly Fact[]) =>
  make(
    'div',
    'prism-facts',
    ...facts.flatMap(([label, value]) => [make('span', '', inLanguage(label)), make('span', '', value)]),
  );

/**
 * The pages are handed over as functions, so their content is made when the sheet asks for it.
 */
export function openPrismkit(): void {
  openPropertySheet({
    id: 'app_prismkit',
    title: 'sysTools.prismkit',
    icon: 'prismkit',
    width: 460,
    height: 318,
    pages: [
      { title: 'prismkit.system', content: systemPage },
      { title: 'prismkit.display', content: displayPage },
      { title: 'prismkit.sound', content: soundPage },
    ],
  });
}

function systemPage(): HTMLElement {
  const about = inLanguage([
    'Это средство проверяет, ладят ли между собой Prismkit и устройства машины. Проверки стоят на следующих страницах.',
    'This tool checks whether Prismkit and the devices of the machine get along. The tests are on the next pages.',
  ]);
  const save = inLanguage(['Сохранить все сведения', 'Save All Information']);
  return make(
    'div',
    'sheet-page',
    make('p', '', about),
    group(inLanguage(['Сведения о системе', 'System Information']), table(systemFacts())),
    make('div', 'sheet-row is-right', pushButton(save, saveReport)),
  );
}

function saveReport(): void {
  // The facts are gathered anew from all three lists, whichever pages have been looked at.
  const facts = [...systemFacts(), ...displayFacts(), ...soundFacts()];
  // Labels are pushed to the right so that the values line up: "Processor:" has 10 characters and
  // gets 16 spaces before it. A label longer than 26 would be kept whole and shift its value.
  const lines = facts.map(([label, value]) => `${inLanguage(label).padStart(26)} ${value}`);
  const name = vfs.keepFile(paths.documents, 'PRISMKIT.TXT', lines.join('\r\n'));
  // Without a name no file was kept, so there is nothing to confirm. Otherwise the message gives
  // the returned name, not the one asked for.
  if (!name) return;
  winManager.openDialog({
    title: inLanguage(['Диагностика Prismkit', 'Prismkit Diagnostic Tool']),
    icon: 'info',
    message: inLanguage([`Сведения записаны в «Мои документы»: ${name}`, `Saved to My Documents: ${name}`]),
  });
}

/**
 * Each call makes a separate line, so the display and sound pages report independently of each
 * other.
 */
function statusLine() {
  const element = make('p', 'prism-status');
  return {
    element,
    // The class is set or removed to match each message, so a stopped test does not keep the look
    // of a good result.
    say(text: TextPair, isGood: boolean) {
      element.textContent = inLanguage(text);
      element.classList.toggle('is-good', isGood);
    },
  };
}

function displayPage(life: Lifetime): HTMLElement {
  const canvas = make('canvas');
  Object.assign(canvas, { width: 140, height: 105 });
  const context = canvas.getContext('2d');
  const status = statusLine();
  // Doubles as the state of the test: it is set while the cube turns and undefined while it rests.
  let stop: (() => void) | undefined;
  // Lives outside the toggle, so a test that is started again goes on from the angle where it
  // stopped.
  let turned = 0;
  const toggle = () => {
    if (stop) {
      stop();
      stop = undefined;
      status.say(['Тест остановлен', 'Test stopped'], false);
      return;
    }
    status.say(['Тест Prism3D успешно выполняется (60 FPS)', 'Prism3D test running successfully (60 FPS)'], true);
    // The callback gets the time since the last frame and adds it up. Two frames of 0.5 move the
    // cube to where a single frame of 1 would, so its speed does not depend on the frame rate. The
    // returned function ends the frames.
    stop = life.frames((seconds) => {
      turned += seconds;
      // If the canvas gave no 2D context, the time still runs but nothing is drawn.
      if (context) drawCube(context, turned);
    });
  };
  const test2d = () =>
    winManager.openDialog({
      title: inLanguage(['Тест PrismDraw', 'PrismDraw Test']),
      icon: 'info',
      message: inLanguage([
        'Тест PrismDraw: Все проверки поверхности и блиттинга завершились успешно.',
        'PrismDraw Test: All surface and blitting tests completed with no errors.',
      ]),
    });
  return make(
    'div',
    'sheet-page',
    group(inLanguage(['Устройство', 'Device']), table(displayFacts())),
    group(
      inLanguage(['Проверки', 'Tests']),
      make(
        'div',
        'prism-test',
        canvas,
        make(
          'div',
          '',
          pushButton(inLanguage(['Проверить PrismDraw', 'Test PrismDraw']), test2d),
          pushButton(inLanguage(['Проверить Prism3D', 'Test Prism3D']), toggle),
          status.element,
        ),
      ),
    ),
  );
}

function soundPage(life: Lifetime): HTMLElement {
  const status = statusLine();
  const test = () => {
    const sound = window.soundSys;
    sound?.playTestTone(880, 0.4);
    // The wait of 450 is slightly longer than the first tone's 0.4, so the lower tone follows it
    // instead of sounding over it. Waiting through life ties the second tone to the page.
    if (sound) life.after(450, () => sound.playTestTone(440, 0.5));
    status.say(['Тестовый звуковой сигнал успешно воспроизведен!', 'Test tone played successfully!'], true);
  };
  return make(
    'div',
    'sheet-page',
    group(inLanguage(['Устройство', 'Device']), table(soundFacts())),
    group(
      inLanguage(['Проверка', 'Test']),
      make('div', 'sheet-column', pushButton(inLanguage(['Проверить звук', 'Test Sound']), test), status.element),
    ),
  );
}
