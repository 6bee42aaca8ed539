/*
 * Builds the monitor test window: a toolbar, a list of patterns with a small preview, and a stage
 * whose canvas shows the running pattern. Which pattern runs, its variant and full-screen state
 * are held by the AppMonTest passed in; buttons, keys and clicks here only call its methods. In
 * return it is given this window, the element the stage belongs in, and an onChange callback that
 * refreshes the toolbar and hands the focus back to the list once no pattern is shown.
 */
import { patterns } from './patterns.ts';
import './montest.css';
import { createList } from '#shell/controls/create-list.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { addTexts, inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppMonTest } from './montest.ts';
import type { Pattern } from './patterns.ts';

addTexts({
  'montest.choose': ['Выберите проверку:', 'Choose a test:'],
  'montest.show': ['Показать', 'Show'],
  'montest.back': ['К списку (Esc)', 'Back to the list (Esc)'],
  'montest.previous': ['Предыдущая проверка (←)', 'Previous test (←)'],
  'montest.next': ['Следующая проверка (→)', 'Next test (→)'],
  'montest.variant': ['Другой вариант (пробел)', 'Next variant (Space)'],
  'montest.fullscreen': ['На весь экран (F)', 'Full screen (F)'],
  'montest.keys': [
    'Стрелки меняют проверку, пробел вариант, F разворачивает на весь экран, Esc закрывает.',
    'The arrows change the test, Space its variant, F fills the screen, Esc closes.',
  ],
});

export function openMonitorTest(test: AppMonTest): void {
  const { winId } = test;
  const opened = winManager.createWindow({
    id: winId,
    title: t('app.montest'),
    icon: 'montest',
    width: 648,
    height: 520,
    minWidth: 420,
    minHeight: 240,
    accessKeys: true,
  });
  // A body with content was filled by an earlier call; going on would add a second set of controls
  // and listeners to it.
  if (opened.body.firstChild) return;
  const { body, life } = opened;
  test.window = opened;

  const canvas = make('canvas');
  const stage = make('div', 'montest-stage', canvas);
  stage.id = `${winId}-stage`;
  // A div takes no focus by itself. With -1 a script can focus it, so that key presses reach it,
  // yet the Tab key passes it by.
  stage.tabIndex = -1;
  const main = make('div', 'montest-main');
  const isShown = () => test.activePattern !== undefined;
  const whenShown = { disabled: () => !isShown() };
  const bar = createToolbar(
    {
      buttons: [
        { icon: 'tool-list', tooltip: () => t('montest.back'), ...whenShown, action: () => test.closePattern() },
        { separator: true },
        { icon: 'tool-back', tooltip: () => t('montest.previous'), ...whenShown, action: () => test.stepPattern(-1) },
        { icon: 'tool-forward', tooltip: () => t('montest.next'), ...whenShown, action: () => test.stepPattern(1) },
        { icon: 'tool-refresh', tooltip: () => t('montest.variant'), ...whenShown, action: () => test.stepSubMode(1) },
        { separator: true },
        {
          icon: 'tool-full-screen',
          tooltip: () => t('montest.fullscreen'),
          ...whenShown,
          action: () => test.toggleFullscreen(),
        },
      ],
    },
    life,
  );
  // The id goes to whichever button comes last, so the full-screen button has to stay at the end
  // of the list above.
  const fullScreen = bar.buttons.at(-1);
  if (fullScreen) fullScreen.id = `${winId}-fs-btn`;
  const show = (pattern: Pattern | undefined) => pattern && test.openPattern(pattern.id);

  const list = createList<Pattern>(
    {
      columns: [{ label: '', text: ({ title }) => inLanguage(title), width: 250 }],
      icon: () => 'screen-effect',
      items: patterns,
      withoutHeader: true,
      // The arrow looks up preview only when it is called, because that constant is declared
      // further down; a choice made before then would throw.
      onChoose: ([pattern]) => preview(pattern),
      onOpen: show,
    },
    life,
  );
  const hint = make('p');
  const small = make('canvas');
  Object.assign(small, { width: 320, height: 240 });
  /** A quarter of what a screen of the time would show. */
  const preview = (pattern: Pattern | undefined) => {
    const context = small.getContext('2d');
    if (!pattern || !context) return;
    hint.textContent = inLanguage(pattern.hint);
    // Scaling multiplies what is already set: without the reset a second preview would be drawn at
    // 0.25. At 0.5 the 640 by 480 drawing fills the 320 by 240 canvas exactly.
    context.resetTransform();
    context.scale(0.5, 0.5);
    pattern.draw({ context, width: 640, height: 480, subMode: 0, phase: true });
  };
  body.append(make('div', 'montest', bar.element, main));
  // Only the wrappers and texts are made anew here. The list, the small canvas, the hint and the
  // stage are the same elements put in again, so they keep their listeners and their drawing.
  showInLanguage(life, () => {
    winManager.setTitle(winId, t('app.montest'));
    list.show(patterns);
    main.replaceChildren(
      make('div', 'montest-list', t('montest.choose'), list.element),
      make(
        'div',
        'montest-about',
        make('div', 'montest-preview sunken', small),
        hint,
        make('p', '', t('montest.keys')),
        make(
          'div',
          'dialog-buttons',
          pushButton(t('montest.show'), () => show(list.chosen[0]), 'is-default'),
        ),
      ),
      stage,
    );
    preview(list.chosen[0]);
    if (winManager.isTopWindow(winId) && !isShown()) list.element.focus(); // Put in anew, it has lost the keys.
  });
  // The slice gives an empty choice when there are no patterns, where an index would give a list
  // holding undefined.
  list.choose(patterns.slice(0, 1));
  test.stageHome = main;
  test.onChange = () => {
    bar.refresh();
    if (!isShown()) list.element.focus();
  };

  // The names are those of event.code, the physical key, so F works under a Russian layout too.
  const keys: Record<string, () => void> = {
    Escape: () => (test.isFullscreen ? test.toggleFullscreen() : test.closePattern()),
    ArrowRight: () => test.stepPattern(1),
    ArrowLeft: () => test.stepPattern(-1),
    ArrowDown: () => test.stepSubMode(1),
    ArrowUp: () => test.stepSubMode(-1),
    Space: () => test.stepSubMode(1),
    KeyF: () => test.toggleFullscreen(),
  };
  stage.addEventListener('keydown', (event) => {
    const act = keys[event.code];
    // Other keys, and all keys while no pattern is shown, go on with their usual effect.
    if (!act || !isShown()) return;
    event.preventDefault();
    event.stopPropagation();
    act();
  });
  stage.addEventListener('click', () => test.stepSubMode(1));
  // The observer also reports once when it starts to observe, not just on later changes of size.
  const sizes = new ResizeObserver(() => test.draw());
  sizes.observe(stage);
  // The callback is removed before the pattern is closed, so that closing cannot refresh the
  // toolbar or focus the list of a window that is going away. The window and the stage's home are
  // let go last.
  life.onEnd(() => {
    sizes.disconnect();
    test.onChange = undefined;
    test.closePattern();
    test.window = test.stageHome = undefined;
  });
  list.element.focus();
}
