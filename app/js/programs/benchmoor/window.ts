/*
 * Builds the benchmark window and keeps it in step with the state held by `bench`. The canvas, the
 * window and a redraw function are handed to `bench`, which owns the results and the running
 * stage. That function, `show`, rebuilds the buttons, bars and note from the current state instead
 * of patching them. When the window ends, the animation is stopped and the references are taken
 * back.
 */
import './benchmoor.css';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { addTexts, inLanguage, numberText, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppBenchmoor } from './benchmoor.ts';
import { type Metric, metrics, others, totalScore, verdict } from './results.ts';
import { stageKeys, stages } from './stages.ts';

addTexts({
  'benchmoor.all': ['Все проверки', 'Run All'],
  'benchmoor.ready': ['ГОТОВ К ПРОВЕРКЕ', 'READY'],
  'benchmoor.own': ['Эта машина', 'This Machine'],
  'benchmoor.total': ['Общий счёт', 'Total Score'],
  'benchmoor.first': ['Общий счёт появится после всех четырёх проверок.', 'The total appears after all four tests.'],
});

const id = 'app_benchmoor';

export function openBenchmark(bench: AppBenchmoor): void {
  const opened = winManager.createWindow({
    id,
    title: 'Benchmoor 98',
    icon: 'benchmoor',
    width: 'auto',
    height: 'auto',
    resizable: false,
    maximizable: false,
    accessKeys: true,
  });
  // A filled body means the window was already built; going on would append a second set of
  // controls.
  if (opened.body.firstChild) return;
  const { body, life } = opened;
  const canvas = make('canvas');
  Object.assign(canvas, { width: 320, height: 192 });
  const caption = make('div', 'benchmoor-caption');
  const buttons = make('div', 'benchmoor-buttons');
  const results = make('div', 'benchmoor-results');
  const note = make('div');
  body.append(
    make(
      'div',
      'benchmoor',
      make('div', 'benchmoor-top', make('div', 'benchmoor-screen sunken', canvas, caption), buttons),
      results,
      note,
    ),
  );
  bench.window = opened;
  bench.canvas = canvas;
  bench.caption = '';
  bench.activeMetric = undefined;

  const metricBox = (metric: Metric) => {
    const rows = others.map(({ name, results: their }) => ({
      name: inLanguage(name),
      value: their[metric],
      isOwn: false,
    }));
    // A metric not measured yet counts as 0, so this machine still gets a row.
    rows.push({ name: t('benchmoor.own'), value: bench.results[metric] ?? 0, isOwn: true });
    rows.sort((a, b) => b.value - a.value);
    // After the descending sort the first row is the largest, and it sets the full width of the
    // bars.
    const most = rows[0]?.value ?? 1;
    const bars = rows.map(({ name, value, isOwn }) => {
      const bar = make('div', `benchmoor-bar${isOwn ? ' is-own' : ''}`);
      // With a best value of 200, a value of 50 gets 25%; the floor of 1% leaves a sliver even for
      // 0.
      bar.style.setProperty('--share', `${Math.max(1, (value / most) * 100)}%`);
      bar.append(make('div', '', make('span', '', name)), make('output', '', value === 0 ? '—' : numberText(value)));
      return bar;
    });
    const { title, unit } = metrics[metric];
    const legend = make('legend', '', `${inLanguage(title)}, ${inLanguage(unit)}`);
    return make(
      'fieldset',
      `group benchmoor-metric${metric === bench.activeMetric ? ' is-active' : ''}`,
      legend,
      ...bars,
    );
  };
  const show = () => {
    caption.textContent = bench.running ? bench.caption : t('benchmoor.ready');
    const score = totalScore(bench.results);
    // Replacing the buttons drops the keyboard focus, so its position is noted first and given to
    // the new button in the same place. It is -1 when the focus is elsewhere.
    const focused = [...buttons.children].findIndex((button) => button === document.activeElement);
    buttons.replaceChildren(
      pushButton(t('benchmoor.all'), () => bench.runAll(), 'is-default'),
      ...stageKeys.map((key) =>
        pushButton(inLanguage(metrics[stages[key].metric].title), () => bench.runSingleStage(key)),
      ),
      make('div', 'benchmoor-score', t('benchmoor.total'), make('b', '', score === undefined ? '—' : String(score))),
    );
    if (focused >= 0) (buttons.children[focused] as HTMLElement).focus();
    results.replaceChildren(...(Object.keys(metrics) as Metric[]).map(metricBox));
    note.textContent = score === undefined ? t('benchmoor.first') : inLanguage(verdict(score));
  };
  bench.refreshDisplay = show;
  // The animation is stopped before the canvas reference goes.
  life.onEnd(() => {
    bench.stopBenchAnimation();
    bench.refreshDisplay = bench.window = bench.canvas = undefined;
  });
  showInLanguage(life, show);
  // The buttons exist only once `show` has run. Focus is taken only by the top window, so that
  // another one does not lose the keyboard.
  if (winManager.isTopWindow(id)) buttons.querySelector<HTMLElement>('.is-default')?.focus();
}
