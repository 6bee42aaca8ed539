/*
 * Shows the closing picture of a story, with its title and lines fading in and the credits rolling
 * up beneath them. `update` advances the one clock `t`, from which `draw` works out veil, fade and
 * scroll, so nothing else has to be kept between frames. Keys and clicks call `done` once the
 * first second is over.
 */
import { drawBg } from '../art/art.ts';
import { centred, wrap } from '../font.ts';
import { cover, GOLD, INK, large, SHADOW } from '../kit.ts';
import type { Gfx } from './menu.ts';

export const ENDINGS: Readonly<Record<string, { title: string; bg: string; time: string; lines: readonly string[] }>> =
  {
    dark: {
      title: 'Сухие сапоги',
      bg: 'dam',
      time: 'evening',
      lines: [
        'Плотина стоит. За ней тихо, как в комнате, откуда все ушли обедать.',
        'Лампа у калитки горит. Её теперь некому убавить.',
      ],
    },
    calm: {
      title: 'К утру обещали без дождя',
      bg: 'gate',
      time: 'evening',
      lines: ['Калитку смазали. Масло было хорошее, велкарское.', 'Скрипит она всё равно. Говорят, так и задумано.'],
    },
    memory: {
      title: 'Рука в руке',
      bg: 'river',
      time: 'day',
      lines: ['Река идёт, куда шла. Лодки из коры ловят под мостиком.', 'За каждую по-прежнему просят яблоко.'],
    },
  };

/**
 * Empty strings keep a line's height as a gap. The last entry, at index 10, rests at 210 + 210 =
 * 420; one at index 12 would rest at 462 and not be drawn at all.
 */
const makers = [
  'Ciriel 98',
  '',
  'Сказку рассказала студия «Тихая вода»',
  'Сапоги предоставил Браннок',
  'Суп варила Халди',
  'Пуговицы: Пиммо и его мама',
  'Крыса номер два: просила не указывать',
  '',
  'Спасибо всем, кто спросил, ели ли мы',
  '',
  'Вы сегодня ели?',
];

/** The last picture, and who has made it all. */
export class EndingScreen {
  readonly music = 'home';
  readonly id: string;
  t = 0;
  private readonly done: () => void;

  constructor(id: string, done: () => void) {
    this.id = id;
    this.done = done;
  }
  update(seconds: number): void {
    this.t += seconds;
  }
  key(code: string): boolean {
    if (this.t > 1 && ['Enter', 'Space', 'Escape'].includes(code)) this.done();
    return true;
  }
  click(): boolean {
    return this.key('Enter');
  }
  draw({ g }: Gfx): void {
    // An unknown id gets the calm ending.
    const { title, bg, time, lines } = ENDINGS[this.id] ?? ENDINGS.calm!;
    drawBg(g, bg, time);
    cover(g, `rgba(8,6,14,${Math.min(0.62, this.t * 0.15)})`);
    // The text is full after 1.5 seconds, while the veil darkens for about four. Alpha goes back
    // to 1 below, or the credits would be faded as well.
    g.globalAlpha = Math.min(1, this.t / 1.5);
    large(g, 'bold', title, 320, 60, 2, GOLD);
    for (const [at, text] of lines.flatMap((one) => wrap('text', one, 460)).entries())
      centred(g, 'text', text, 320, 116 + at * 19, INK, SHADOW);
    g.globalAlpha = 1;
    const top = 480 - Math.max(0, this.t - 3) * 26;
    for (const [at, text] of makers.entries()) {
      // The credits start to rise after 3 seconds at 26 pixels a second. Both sides add the same
      // `at * 21`, so all lines stop together, after 3 + 270 / 26, or about 13.4 seconds.
      const y = Math.max(210 + at * 21, top + at * 21);
      if (y < 460) centred(g, at === 0 ? 'bold' : 'text', text, 320, y, at === 0 ? GOLD : INK, SHADOW);
    }
  }
}
