/*
 * Builds the property sheet of the flock: one page with the head count, looks and permissions,
 * another with buttons that ask for a trick. The controls keep no settings of their own; they read
 * them from the flock when a page is built and hand changes straight back through changeSettings.
 * The head count can also change from outside, so openSettings returns a refresh function that the
 * owner of the flock can call.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSlider } from '#shell/controls/create-slider.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { addTexts, t } from '#shell/texts.ts';
import type { AppFleecy } from './fleecy.ts';
import type { MotionName } from './motions.ts';
import type { Settings } from './settings.ts';

// Added when the module loads, before a page can ask for them. Each pair is Russian, then English;
// numbered braces are filled by the arguments of t, so the count takes the flock's length and then
// its limit.
addTexts({
  'fleecy.settings': ['Свойства: Fleecy 98', 'Fleecy 98 Properties'],
  'fleecy.flockPage': ['Стадо', 'Flock'],
  'fleecy.tricksPage': ['Занятия', 'Pastimes'],
  'fleecy.count': ['Овечек на экране: {0} из {1}', 'Sheep on the screen: {0} of {1}'],
  'fleecy.allHome': ['Всех домой', 'All home'],
  'fleecy.look': ['Вид и походка', 'Looks and gait'],
  'fleecy.size': ['Рост:', 'Size:'],
  'fleecy.sizes': ['обычный|крупный|огромный', 'normal|large|huge'],
  'fleecy.pace': ['Темп:', 'Pace:'],
  'fleecy.paces': ['сонный|обычный|бодрый', 'sleepy|normal|lively'],
  'fleecy.manners': ['Что разрешено', 'What is allowed'],
  'fleecy.walkOnWindows': ['Гулять по окнам', 'Walking on windows'],
  'fleecy.climbWalls': ['Лазать по краям экрана', 'Climbing the edges of the screen'],
  'fleecy.specialEvents': [
    'Особые случаи: ванна, вязание, гости сверху',
    'Special events: baths, knitting, visitors from above',
  ],
  'fleecy.sound': ['Блеять', 'Bleating'],
  'fleecy.autoStart': ['Приходить вместе с рабочим столом', 'Coming along with the desktop'],
  'fleecy.ask': [
    'Первая овечка стада сделает это сразу. Остальные посмотрят.',
    'The first sheep of the flock does it at once. The others watch.',
  ],
  'fleecy.do.graze': ['Съесть ромашку', 'Eat a daisy'],
  'fleecy.do.bath': ['Принять ванну', 'Take a bath'],
  'fleecy.do.yawn': ['Поспать', 'Take a nap'],
  'fleecy.do.dance': ['Станцевать', 'Dance'],
  'fleecy.do.knit': ['Связать шарф', 'Knit a scarf'],
  'fleecy.do.sneeze': ['Чихнуть', 'Sneeze'],
  'fleecy.do.roll': ['Прокатиться', 'Roll along'],
  'fleecy.do.jump': ['Подпрыгнуть', 'Jump'],
  'fleecy.do.hello': ['Помахать', 'Wave'],
  'fleecy.do.saucer': ['Посмотреть на небо', 'Look at the sky'],
});

/**
 * Each name serves twice, as the motion given to triggerCommand and as the end of a fleecy.do text
 * key, so a new trick needs both.
 */
const tricks = ['graze', 'bath', 'yawn', 'dance', 'knit', 'sneeze', 'roll', 'jump', 'hello', 'saucer'] as const;
/**
 * These must be on-off settings that have a text key of the same name after the prefix.
 */
const manners = ['walkOnWindows', 'climbWalls', 'specialEvents', 'sound', 'autoStart'] as const;
/**
 * The values stand in the same order as the names in fleecy.sizes, and those below as in
 * fleecy.paces; a value added here needs a name there in both languages.
 */
const sizes = [1, 2, 3];
const paces = [0.6, 1, 1.7];

/** Shows the properties; all changes take effect at once. Nothing when they are open already. */
export function openSettings(flock: AppFleecy): { refresh(): void } | undefined {
  // Does nothing until the flock page is built, which puts the real function here. The function
  // returned at the end looks this variable up at each call, so it finds the current one.
  let refresh = () => {};
  const flockPage = (life: Lifetime) => {
    const count = make('p');
    const more = pushButton(t('fleecy.more'), () => flock.open());
    const home = pushButton(t('fleecy.allHome'), () => flock.stop());
    refresh = () => {
      const { length } = flock.sheepList;
      count.textContent = t('fleecy.count', length, flock.limit);
      more.disabled = length >= flock.limit;
      home.disabled = length === 0;
    };
    refresh();
    return make(
      'div',
      'sheet-page',
      count,
      make('div', 'sheet-row', more, home),
      group(
        t('fleecy.look'),
        choice(flock, life, { label: 'fleecy.size', names: 'fleecy.sizes', setting: 'scale', values: sizes }),
        choice(flock, life, { label: 'fleecy.pace', names: 'fleecy.paces', setting: 'speed', values: paces }),
      ),
      group(
        t('fleecy.manners'),
        make(
          'div',
          'sheet-column',
          ...manners.map(
            (name) =>
              checkBox(t(`fleecy.${name}`), flock.settings[name], (isOn) => flock.changeSettings({ [name]: isOn }))
                .element,
          ),
        ),
      ),
    );
  };
  const sheet = openPropertySheet({
    id: 'app_fleecy',
    title: 'fleecy.settings',
    icon: 'fleecy',
    width: 360,
    height: 334,
    pages: [
      { title: 'fleecy.flockPage', content: flockPage },
      { title: 'fleecy.tricksPage', content: () => tricksPage(flock) },
    ],
  });
  return sheet && { refresh: () => refresh() };
}

interface Choice {
  label: string;
  /** Text key of the names, one for each value. */
  names: string;
  /**
   * Narrowed to the two numeric settings, because the nearest value is found by subtraction.
   */
  setting: keyof Settings & ('scale' | 'speed');
  values: readonly number[];
}

/**
 * The slider runs over positions in the list, not over the values themselves, since the paces 0.6,
 * 1 and 1.7 are not evenly spaced.
 */
function choice(flock: AppFleecy, life: Lifetime, { label, names, setting, values }: Choice): HTMLElement {
  const name = make('span');
  const show = (index: number) => {
    name.textContent = t(names).split('|')[index] ?? '';
  };
  const now = flock.settings[setting];
  // A stored value need not be in the list. For a speed of 1.4 the distances are 0.8, 0.4 and 0.3,
  // so position 2 is chosen; on a tie, such as a scale of 1.5, the earlier one stays.
  const nearest = values.reduce((best, value, index) => {
    return Math.abs(value - now) < Math.abs(values[best]! - now) ? index : best;
  }, 0);
  const { element } = createSlider(
    {
      value: nearest,
      max: values.length - 1,
      ticks: 1,
      length: 130,
      onInput: (index) => {
        show(index);
        flock.changeSettings({ [setting]: values[index] });
      },
    },
    life,
  );
  // Names the starting position, which no input has reported yet. The stored setting is left as it
  // is until the slider moves.
  show(nearest);
  return make('div', 'sheet-row fleecy-choice', make('span', '', t(label)), element, name);
}

function tricksPage(flock: AppFleecy): HTMLElement {
  const button = (motion: MotionName) => pushButton(t(`fleecy.do.${motion}`), () => flock.triggerCommand(motion));
  return make('div', 'sheet-page', make('p', '', t('fleecy.ask')), make('div', 'fleecy-tricks', ...tricks.map(button)));
}
