/*
 * Shows a form of four lists and turns the chosen ids into a frame rate with a remark. The table
 * of parts feeds both the options and the multiplication, so the ids tie the markup to the
 * arithmetic. Rendering leaves the result empty; the attached handler fills it in a microtask and
 * again after each change, reading the choices from the form itself.
 */
import './blazecard.css';
import { options } from '#kits/sites/choices.ts';
import { fieldText } from '#kits/sites/entries.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';

interface Part {
  id: string;
  label: string;
  factor: number;
}

/** What a frame rate is made of. A game's factor is its base rate. */
const blazecardParts = {
  cpu: [
    { id: 'mmx166', label: '166 МГц с мультимедийными командами', factor: 0.6 },
    { id: 'mmx233', label: '233 МГц с мультимедийными командами', factor: 0.8 },
    { id: 'second266', label: '266 МГц второго поколения', factor: 0.95 },
    { id: 'budget450', label: 'Бюджетный 300 МГц, разогнан до 450 (держитесь)', factor: 1.4 },
    { id: 'second400', label: '400 МГц второго поколения', factor: 1.35 },
  ],
  card: [
    { id: 'flat2', label: 'Карта 2 МБ, 3D рисует карандашом', factor: 0.15 },
    { id: 'weak4', label: 'Карта 4 МБ «с поддержкой 3D» (так на коробке)', factor: 0.35 },
    { id: 'blaze1', label: 'Blazecard 1, 4 МБ', factor: 0.8 },
    { id: 'rival4', label: 'Карта соседней фирмы, 4 МБ', factor: 0.85 },
    { id: 'blaze2', label: 'Blazecard 2, 12 МБ', factor: 1.3 },
    { id: 'blaze2link', label: 'Две Blazecard 2 в связке, 24 МБ', factor: 1.8 },
  ],
  game: [
    { id: 'Voltgrave', label: 'Voltgrave II (1997), родной интерфейс карты', factor: 38 },
    { id: 'Gloomreach', label: 'Gloomreach (1998), родной интерфейс карты', factor: 28 },
    { id: 'Resonant', label: 'Resonant (OpenGL)', factor: 32 },
    { id: 'Apexrally', label: 'Apexrally 98, гонки', factor: 35 },
    { id: 'Keepraid3D', label: 'Keepraid 3D (DOS, считает процессор)', factor: 70 },
  ],
  resolution: [
    { id: '640x480', label: '640x480', factor: 1.2 },
    { id: '800x600', label: '800x600', factor: 1.0 },
    { id: '1024x768', label: '1024x768 (только две карты в связке)', factor: 0.7 },
  ],
} satisfies Record<string, readonly Part[]>;

/**
 * An unknown or empty id counts as 1. For a processor, card or resolution that is neutral; for a
 * game it is a base rate of 1, which even the best parts raise only to 1.4 * 1.8 * 1.2, about 3,
 * so the floor applies.
 */
const factorOf = (parts: readonly Part[], id: string) => parts.find((part) => part.id === id)?.factor ?? 1;

export function blazecardFps(cpu: string, card: string, game: string, resolution: string): number {
  // Matches part of the game's id. For such a game the card drops out: 70 * 0.6 * 1.2 = 50.4 with
  // any card.
  const isSoftware = game.includes('Keepraid');
  const rate =
    factorOf(blazecardParts.game, game) *
    factorOf(blazecardParts.cpu, cpu) *
    (isSoftware ? 1 : factorOf(blazecardParts.card, card)) *
    factorOf(blazecardParts.resolution, resolution);
  // Rounds to one decimal, then applies the floor: 38 * 0.8 * 1.3 * 1 = 39.52 becomes 39.5, while
  // 28 * 0.6 * 0.15 * 0.7 = 1.764 becomes 1.8 and then 4.2.
  return Math.max(4.2, Math.round(rate * 10) / 10);
}

/**
 * Must stay sorted from the highest bound down, because the first one that the rate reaches wins:
 * 39.5 misses 60 and takes 35. The last bound, 0, catches whatever is left.
 */
const verdicts: readonly [from: number, text: string][] = [
  [60, 'Глаз столько не видит. Видит только сосед, и ему завидно.'],
  [35, 'Плавно. Можно не только играть, но и выигрывать.'],
  [24, 'Как в кино. В хорошем, но плёночном.'],
  [15, 'Играбельно, если противник тоже на таком компьютере.'],
  [8, 'Это не тормоза, это пошаговая стратегия.'],
  [0, 'Слайд-шоу. Позовите родственников, покажите отпуск.'],
];

/**
 * The keys must match those of the parts and of the first choices. They also become the names of
 * the selects, by which the handler finds them again.
 */
const lists = {
  cpu: 'Процессор',
  card: 'Видеокарта',
  game: 'Игра',
  resolution: 'Разрешение',
} as const;
const first = { cpu: 'mmx233', card: 'blaze2', game: 'Voltgrave', resolution: '800x600' };

export const blazecardSite: Site = {
  baseUrl: siteAddress('blazecard'),
  renderSite() {
    const rows = Object.entries(lists).map(([name, label]) => {
      const key = name as keyof typeof lists;
      const parts = blazecardParts[key].map((part) => [part.id, part.label] as const);
      return `<label><span>${label}</span><select name="${name}">${options(parts, first[key])}</select></label>`;
    });
    return (
      `<div class="blazecard"><h1>BLAZECARD</h1><p class="blazecard-slogan">Пиксели хотят гореть ${webGif('flame')}</p>` +
      `${webGif('line-flame', 4)}<div class="blazecard-page"><form><h2>Сколько кадров у вас?</h2>${rows.join('')}</form>` +
      '<div class="blazecard-result"><b></b><span>кадров в секунду</span><p></p></div></div>' +
      '<div class="blazecard-notes"><p><b>Что такое связка?</b> Две карты рисуют строчки по очереди: одна чётные, другая ' +
      'нечётные. Если поссорятся, вы увидите жалюзи.</p><p><b>Нужен ли вентилятор?</b> Нужен. И карте тоже.</p>' +
      '<p><b>Почему не бывает меньше 4,2?</b> Ниже этого числа наш калькулятор из вежливости не опускается.</p></div></div>'
    );
  },
  attachEvents(_window, container) {
    const show = () => {
      const choice = (name: string) => fieldText(container, `select[name=${name}]`) ?? '';
      const finest = container.querySelector<HTMLOptionElement>('option[value="1024x768"]')!;
      finest.disabled = choice('card') !== 'blaze2link';
      // Disabling an option does not deselect it, so a finest resolution left over from another
      // card is replaced here, before the rate is read. Setting the value from code fires no
      // change event, so this does not call the handler again.
      if (finest.disabled && finest.selected) finest.closest('select')!.value = first.resolution;
      const rate = blazecardFps(choice('cpu'), choice('card'), choice('game'), choice('resolution'));
      const result = container.querySelector('.blazecard-result')!;
      result.querySelector('b')!.textContent = String(rate).replace('.', ',');
      result.querySelector('p')!.textContent = verdicts.find(([from]) => rate >= from)?.[1] ?? '';
    };
    for (const select of container.querySelectorAll('select')) select.addEventListener('change', show);
    queueMicrotask(show); // Whoever comes back finds his own choice again, a moment later.
  },
};
