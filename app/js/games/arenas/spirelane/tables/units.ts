import type { MinionDef, MonsterDef, SpellDef } from '../rules/types.ts';

export const MINIONS: Readonly<Record<string, MinionDef>> = {
  melee: {
    name: ['Поклонник', 'Admirer'],
    towerPct: 0.45,
    hp: 450,
    ad: 12,
    armor: 0,
    range: 110,
    as: 1.25,
    gold: 21,
    xp: 82,
    grow: [42, 2.6, 1],
  },
  caster: {
    name: ['Собиратель автографов', 'Autograph hunter'],
    towerPct: 0.7,
    hp: 290,
    ad: 23,
    armor: 0,
    range: 550,
    as: 0.67,
    gold: 15,
    xp: 45,
    grow: [26, 4, 0.8],
  },
  siege: {
    name: ['Гримёрка на колёсах', 'Rolling dressing room'],
    towerPct: 0.14,
    hp: 880,
    ad: 40,
    armor: 20,
    range: 320,
    as: 1,
    gold: 58,
    xp: 120,
    grow: [76, 5, 2.5],
  },
  super: {
    name: ['Председатель фан-клуба', 'Head of the fan club'],
    towerPct: 0.05,
    hp: 1700,
    ad: 150,
    armor: 30,
    range: 150,
    as: 0.85,
    gold: 58,
    xp: 120,
    grow: [200, 14, 2],
  },
};

export const TOWER = { ad: 155, adG: 5, as: 0.83, range: 775, armor: 60, mr: 60, gold: 150, teamGold: 110 };
export const TOWER_HP = { outer: 3200, inner: 3800, inhib: 3900, nexus: 3400, inhibitor: 3900, heart: 6800 };

/** Places are told for the lower left half; each has its mirror in the other. */
export const MONSTERS: readonly MonsterDef[] = [
  {
    key: 'blue',
    name: ['Господин Синька', 'Mister Bluing'],
    first: 95,
    again: 300,
    places: [[3700, 7300]],
    beasts: [{ look: 'bluing', hp: 1360, ad: 51, armor: 12, as: 0.55, range: 150, r: 75, gold: 90, xp: 299 }],
    gives: 'blue',
  },
  {
    key: 'red',
    name: ['Помада', 'Lipstick'],
    first: 95,
    again: 300,
    places: [[6700, 10300]],
    beasts: [{ look: 'lipstick', hp: 1360, ad: 56, armor: 12, as: 0.55, range: 150, r: 75, gold: 90, xp: 299 }],
    gives: 'red',
  },
  {
    key: 'moths',
    name: ['Платяная моль', 'Clothes moths'],
    first: 95,
    again: 110,
    places: [[3300, 8950]],
    beasts: [
      { look: 'moth', hp: 656, ad: 28, armor: 5, as: 0.7, range: 150, r: 55, gold: 42, xp: 136 },
      { look: 'moth', hp: 336, ad: 15, armor: 0, as: 0.7, range: 150, r: 40, gold: 18, xp: 54 },
      { look: 'moth', hp: 336, ad: 15, armor: 0, as: 0.7, range: 150, r: 40, gold: 18, xp: 54 },
    ],
  },
  {
    key: 'hangers',
    name: ['Дикие вешалки', 'Wild hangers'],
    first: 95,
    again: 110,
    places: [[5050, 10700]],
    beasts: [
      { look: 'hanger', hp: 720, ad: 34, armor: 8, as: 0.65, range: 150, r: 55, gold: 46, xp: 143 },
      { look: 'hanger', hp: 416, ad: 20, armor: 0, as: 0.65, range: 150, r: 45, gold: 26, xp: 78 },
    ],
  },
  {
    key: 'trunk',
    name: ['Чемодан без ручки', 'Trunk without a handle'],
    first: 110,
    again: 120,
    places: [
      [2500, 6300],
      [7700, 11500],
    ],
    beasts: [{ look: 'trunk', hp: 1040, ad: 42, armor: 20, as: 0.5, range: 150, r: 70, gold: 78, xp: 214 }],
  },
  {
    key: 'dragon',
    name: ['Дракон сезона', 'Dragon of the season'],
    first: 300,
    again: 330,
    places: [[8950, 10100]],
    beasts: [{ look: 'dragon', hp: 4400, ad: 110, armor: 30, as: 0.6, range: 450, r: 130, gold: 60, xp: 420 }],
    gives: 'dragon',
  },
  {
    key: 'vorgul',
    name: ['Воргул, великий критик', 'Vorgul, the great critic'],
    first: 1080,
    again: 400,
    places: [[5050, 3900]],
    beasts: [{ look: 'vorgul', hp: 9200, ad: 230, armor: 60, as: 0.7, range: 500, r: 150, gold: 60, xp: 900 }],
    gives: 'vorgul',
  },
];

export const SPELLS: Readonly<Record<string, SpellDef>> = {
  flash: {
    name: ['Вспышка фотографа', "Photographer's Flash"],
    target: 'point',
    range: 425,
    cd: 240,
    desc: ['Вы оказываетесь чуть дальше, чем вас ждали.', 'You appear a little farther off than expected.'],
  },
  heal: {
    name: ['Стакан воды', 'Glass of Water'],
    target: 'self',
    range: 0,
    cd: 200,
    desc: [
      'Лечит вас и ближайшего союзника. Работает и тогда, когда больше ничего не работает.',
      'Heals you and the nearest ally. Works even when nothing else does.',
    ],
  },
  barrier: {
    name: ['Ширма', 'Folding Screen'],
    target: 'self',
    range: 0,
    cd: 180,
    desc: ['На 2,5 секунды закрывает от урона.', 'Keeps damage out for 2.5 seconds.'],
  },
  smite: {
    name: ['Мухобойка', 'Fly Swatter'],
    target: 'enemy',
    range: 550,
    cd: 75,
    desc: [
      'Чистый урон чудовищу или поклоннику. По чемпионам нельзя: это неприлично.',
      'True damage to a monster or a minion. Never to champions: it would be rude.',
    ],
  },
  ignite: {
    name: ['Сплетня', 'Gossip'],
    target: 'enemy',
    range: 600,
    cd: 180,
    desc: [
      'Жжёт чемпиона 5 секунд и портит ему лечение. Чем больше оправдывается, тем хуже.',
      'Burns a champion for 5 seconds and spoils his healing. Denials make it worse.',
    ],
  },
  exhaust: {
    name: ['Долгий рассказ', 'Long Story'],
    target: 'enemy',
    range: 650,
    cd: 200,
    desc: [
      'Чемпион 2,5 секунды слушает: ходит и бьёт вполсилы.',
      'A champion listens for 2.5 seconds, walking and hitting at half strength.',
    ],
  },
  ghost: {
    name: ['Срочные дела', 'Urgent Business'],
    target: 'self',
    range: 0,
    cd: 180,
    desc: ['10 секунд вы очень спешите.', 'For 10 seconds you are in a great hurry.'],
  },
  cleanse: {
    name: ['Пятновыводитель', 'Stain Remover'],
    target: 'self',
    range: 0,
    cd: 190,
    desc: ['Снимает всё, что мешает двигаться.', 'Removes whatever keeps you from moving.'],
  },
  teleport: {
    name: ['Чёрный ход', 'Stage Door'],
    target: 'point',
    range: 20000,
    cd: 280,
    desc: [
      'За 3,5 секунды ведёт к своей башне или к своим поклонникам.',
      'Leads in 3.5 seconds to a tower or to minions of yours.',
    ],
  },
};
export const SPELL_ORDER = ['flash', 'heal', 'barrier', 'ignite', 'exhaust', 'smite', 'ghost', 'cleanse', 'teleport'];
