import { getDisplaySettings } from '#shell/display/settings.ts';
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

/** What the display settings report. */
export interface EffectChanges {
  flags?: Partial<Record<string, boolean>>;
  icons?: readonly { slot: string; icon: string; previous: string }[];
  values?: { colorDepth?: { from: string; to: string } };
}

/** For each effect, what it says when that is switched on and off. */
const flagLines: Readonly<Record<string, readonly [on: TextPair, off: TextPair]>> = {
  crtEnabled: [
    [
      'Экран снова выпуклый, и по нему бегут строчки. Я помолодел на один год. Больше мне нельзя, меня тогда не было.',
      'The screen is curved again, with lines running over it. I feel a year younger. More is not possible, I did not exist before.',
    ],
    [
      'Стекло стало плоским. Зато теперь видно, что листок у меня чистый. Я его глажу.',
      'The glass is flat now. At least everybody can see how clean my note is. I iron it.',
    ],
  ],
  fontSmoothing: [
    [
      'Буквам подпилили уголки. Теперь о них не споткнёшься, даже если читать на бегу.',
      'The letters had their corners filed off. Nobody will trip over them, not even a fast reader.',
    ],
    [
      'Буквы снова из честных квадратиков. Каждый на своём месте, я пересчитал.',
      'The letters are made of honest little squares again. All in their places, I counted.',
    ],
  ],
  largeIcons: [
    [
      'Значки подросли! Говорят, им просто хватало места на экране и хорошего питания.',
      'The icons have grown! They say it takes a roomy desktop and regular meals.',
    ],
    [
      'Значки снова маленькие, а стол большой. Ненадолго, конечно. Свободное место всегда чем-нибудь зарастает.',
      'Small icons again, and a large desktop. Not for long, of course. Something always grows on free space.',
    ],
  ],
  iconColors: [
    [
      'Значкам вернули все краски. «Мой компьютер» порозовел. Говорит, это не от волнения.',
      'The icons have all their colors back. My Computer is blushing. It says that has nothing to do with it.',
    ],
    [
      'Значкам оставили шестнадцать красок на всех. Они уже договорились, кто по каким дням синий.',
      'The icons must share sixteen colors now. They have already agreed who may be blue on which days.',
    ],
  ],
  animateUi: [
    [
      'Окна снова открываются с размахом. Я отошёл на пиксель, чтобы не задело.',
      'Windows swing open again. I took one step back, to be safe.',
    ],
    [
      'Окна открываются сразу, без разбега. Экономия четверть секунды. К пенсии накопится отпуск.',
      'Windows open at once, without a run-up. That saves a quarter of a second. It will add up to a holiday.',
    ],
  ],
  fullDrag: [
    [
      'Теперь окно переезжает со всем содержимым. Посуду можно не упаковывать.',
      'Now a window moves with everything in it. No need to wrap the dishes.',
    ],
    [
      'Теперь едет одна рамка, а содержимое догоняет. Как переезд с грузчиками.',
      'Now the frame goes ahead and its contents follow. Like any move with removal men.',
    ],
  ],
};

const depthLines: Readonly<Record<string, TextPair>> = {
  '4bit': [
    'Шестнадцать цветов! Из всех моих оттенков синего уцелел один. Вот этот. Весь я.',
    'Sixteen colors! Of all my shades of blue, one has survived. This one. All of me.',
  ],
  '8bit': [
    '256 цветов. Каждому пикселю выдали номерок, как в гардеробе. Просьба не терять.',
    '256 colors. Every pixel was given a ticket, as in a cloakroom. Please do not lose yours.',
  ],
  '16bit': [
    'Цветов стало 65 536. Я начал считать, но сбился между бирюзовым и почти бирюзовым.',
    'There are 65,536 colors now. I tried to count them, and lost track between teal and almost teal.',
  ],
  '32bit': [
    'Вот теперь все цвета на месте. Посмотрите на мой нос: это он, тот самый красный.',
    'Now all colors are here. Look at my nose: that is the red I was talking about.',
  ],
};

const iconLine: TextPair = [
  'Новый значок на рабочем столе! Я заглянул внутрь. Там всё по-старому, просто оно нарядилось.',
  'A new icon on the desktop! I looked inside. Everything is as it was, it only dressed up.',
];

interface Remark {
  text: TextPair;
  /** The display settings as they were. */
  before: Record<string, unknown>;
  /** Sixteen colours flatter nobody. */
  isFlat?: boolean;
}

function chooseRemark({ flags = {}, icons = [], values = {} }: EffectChanges): Remark | undefined {
  const depth = values.colorDepth;
  const deep = depth && depthLines[depth.to];
  if (deep) return { text: deep, before: { colorDepth: depth.from }, isFlat: depth.to === '4bit' };
  const [icon] = icons;
  if (icon) {
    const now = getDisplaySettings().desktopIcons ?? {};
    return { text: iconLine, before: { desktopIcons: { ...now, [icon.slot]: icon.previous } } };
  }
  const changed = Object.entries(flags).find(([flag]) => Object.hasOwn(flagLines, flag));
  if (!changed) return undefined;
  const [flag, isOn] = changed;
  const text = flagLines[flag]?.[isOn ? 0 : 1];
  return text && { text, before: { [flag]: !isOn } };
}

/** What it says of the most striking of these changes; it can also take that one back. */
export function effectsReaction(changes: EffectChanges, admired: () => void): Reaction | undefined {
  const remark = chooseRemark(changes);
  if (!remark) return undefined;
  const undo = {
    text: () => inLanguage(['• Верните, как было', '• Put it back']),
    action: () => window.appDialogs?.setDisplayEffects(remark.before, 'pinnet'),
  };
  const keep = { text: () => inLanguage(['• Так и задумано', '• As intended']) };
  return {
    mood: remark.isFlat ? '😬' : '🖥️',
    text: () => inLanguage(remark.text),
    actions: [undo, keep],
    ...(!remark.isFlat && { onShow: admired }),
  };
}
