import type { FighterDef } from '../rules/definition.ts';
import { makeFighter } from './make.ts';

/** Those at the end of the way, and the one who sweeps it. */
export const gate: readonly FighterDef[] = [
  makeFighter({
    id: 'strazh',
    name: 'Страж',
    en: 'Strazh Is Guarded',
    bio: 'Ворота сторожатся. Стоится. Проход никем не пройден, кем пройден, тот вынесен. Вырезан был из дуба, дубом был недоволен. Имя не дано, зарплата не выдана. На турнир приглашён не был: турнир был построен вокруг. (Переведено. Кем, не указано.)',
    hp: 112,
    body: { bulk: 1.24, chest: 1.2, size: 1.1, head: 0.98 },
    weight: 1.16,
    walk: 0.85,
    jump: 0.8,
    without: 'jumps',
    stance: 'statue',
    stances: {
      post: { name: 'Пост', guard: 'high', parry: true, rev: true, revDmg: 26, noThrow: true, exit: 'b', max: 60 },
    },
    backThrow: 'press',
    wins: ['folded', 'upright', 'kneel'],
    stage: 'gate',
    voice: 'strazh',
    boss: true,
    score: 3000,
    sheet: `
      1       | h12 8 1.18  | straight.L                | Остановлен
      1,2     | m13 12 1.2  | straight.R go0.3          | Досмотрен
      1,2,1   | m16 15 1.2  | hammer.R KF               | Не пропущен
      2       | m14 13 1.22 | straight.R                | Опечатан
      2,1     | m15 12 1.18 | hook.L                    | Распечатан
      2,4     | l18 12 1.4  | sweep.R                   | Понижен
      3       | m16 14 1.42 | front.L                   | Выставлен
      3,4     | m18 17 1.42 | stomp.R KF                | Задвинут
      4       | m17 16 1.42 | side.R K                  | Отодвинут
      f+1     | m15 14 1.16 | elbow.L go0.45            | Принят
      f+2     | m19 22 1.28 | straight.R B go0.55       | Выпровожен
      f+4     | m16 15 1.18 | knee.R C go0.4            | Согнут
      b+1     | x20 0 0     | parry.L p:3-20 rev24      | Удар возвращён
      b+2     | m20 22 1.22 | hammer.R KF wide          | Закрыт на засов
      b+4     | m19 19 1.42 | heel.R1 K wide            | Развёрнут
      df+1    | m14 11 1.14 | upper.L                   | Замечен
      df+1,2  | m16 16 1.15 | upper.R L                 | Замечен и поднят
      df+2    | m16 17 1.1  | upper.R L up              | Поднят
      d+1     | sm12 8 1.12 | poke.L fc                 | Ощупан
      d+3     | l17 11 1.38 | sweep.L fc                | Подрублен
      d+4     | l20 15 1.42 | sweep.R T                 | Повален
      db+1    | m18 17 1.1  | butt.L C                  | Убеждён
      1+2     | m20 22 1.18 | push.R B go0.4            | Ворота закрыты
      3+4     | m22 22 1.2  | charge.R B go1.1          | Ворота открыты
      1+4     | x9 0 0      | taunt.R st:post           | Пост
      st:post 1 | m13 17 1.18 | straight.L K go0.4      | Пост принят
      st:post 2 | m17 23 1.25 | hammer.R KF go0.4       | Пост сдан
      ws 2    | m16 17 1.1  | upper.R L                 | Восстановлен
      ss 2    | m17 18 1.22 | hook.R K                  | Обойдён не был
      u+4     | l22 16 1.6  | stomp.R T wide            | Пол сотрясён
      1+3     | t13 36 0.82 | grab.L throw:drop brk1    | Изъят
      2+4     | t13 37 0.82 | grab.R throw:press brk2   | Сдан на хранение`,
    costumes: [
      {
        skin: '#8a6a48',
        top: '#5a4632',
        pants: '#4a3626',
        hair: '#3a2a1c',
        sleeves: 'long',
        accent: '#c8401c',
        trim: '#c89a40',
        belt: '#2a1c14',
        gloves: '#8a6a48',
        eye: '#ff7020',
        cut: 'crest pads',
        cloth: 'rivets',
        face: 'grim angry narrow old',
        shoes: '#3a2a1c',
      },
      {
        skin: '#78828a',
        top: '#4a545c',
        pants: '#3a4248',
        hair: '#2a3034',
        sleeves: 'long',
        accent: '#2c9a8a',
        trim: '#a8c0c0',
        belt: '#1c2428',
        gloves: '#78828a',
        eye: '#40ffe0',
        cut: 'crest pads',
        cloth: 'rivets',
        face: 'grim angry narrow old',
        shoes: '#2a3034',
      },
      {
        skin: '#c8b48a',
        top: '#7a8a4a',
        pants: '#5a6a34',
        hair: '#4a7a2c',
        sleeves: 'long',
        accent: '#e07090',
        trim: '#f0e0a0',
        belt: '#4a3a24',
        gloves: '#c8b48a',
        eye: '#2c5a1c',
        cut: 'curly skirt',
        cloth: 'flowers',
        face: 'kind old',
        shoes: '#4a3a24',
      },
    ],
  }),
  makeFighter({
    id: 'colossus',
    name: 'Колосс',
    en: 'Colossus By Majority',
    bio: 'Левая рука за. Правая рука за. Спина воздержалась. Большинством голосов Колосс постановил тебя ударить. Голова получила слово и вернула. Турнир основан ногами: они пришли первыми. Жалобы принимает живот, по вторникам. (Перевод утверждён одной рукой.)',
    hp: 116,
    body: { bulk: 1.42, chest: 1.34, belly: 1.12, size: 1.2, head: 0.88 },
    weight: 1.24,
    walk: 0.9,
    jump: 0.85,
    without: 'steps',
    stance: 'statue',
    stancePose: { p: [0, 0.84, 0], cp: 0.16, lh: [0.34, 0.24, -0.4], rh: [0.3, 0.3, 0.4], lo: 0, ro: 0 },
    stances: { vote: { name: 'Голосование', guard: 'high', hp: 2, noThrow: true, exit: 'b', max: 90 } },
    backThrow: 'press',
    wins: ['flex', 'folded', 'fist'],
    intro: 'flex',
    stage: 'gate',
    voice: 'colossus',
    boss: true,
    sheet: `
      1       | h12 9 1.12  | straight.L                | Левая просит слова
      1,2     | m14 13 1.15 | straight.R go0.3          | Правая поддерживает
      1,2,2   | m17 18 1.15 | hammer.R KF               | Принято единогласно
      2       | m14 14 1.15 | hook.R                    | Правая против
      2,1     | m15 14 1.12 | hook.L K                  | Левая против правой
      3       | m17 16 1.32 | front.L K                 | Нога с места
      4       | m18 18 1.34 | stomp.R KF                | Нога по существу
      f+1     | m15 15 1.08 | charge.L K go0.6          | Плечо внесло поправку
      f+2     | m19 24 1.2  | straight.R B go0.5        | Решение окончательное
      f+1+2   | m22 28 1.15 | charge.R B go1.1          | Общее собрание
      f+4     | m17 17 1.1  | knee.R C go0.4            | Колено докладывает
      b+1     | h15 16 1.15 | back.L wide K             | Отклонено
      b+2     | m21 25 1.15 | hammer.R KF               | Повестка дня
      b+4     | m19 20 1.34 | heel.R1 K wide            | Ротация
      df+1    | m14 12 1.05 | upper.L                   | Реплика с места
      df+2    | m17 18 1.04 | upper.R L up              | Повышение
      df+2,1  | m15 14 1.12 | hook.L B                  | Увольнение
      d+1     | sm13 9 1.05 | poke.L fc                 | Мелкий вопрос
      d+4     | l20 16 1.36 | sweep.R fc T              | Пол лишён слова
      db+2    | m19 20 1.05 | butt.R C                  | Голова против
      db+4    | l22 17 1.5  | stomp.R T wide            | Пол голосует
      1+2     | m20 24 1.1  | push.R B go0.4            | Обе руки за
      3+4     | m25 30 1    | drop.R KF go1 gr lc10-30  | Выездное заседание
      1+4     | x10 0 0     | taunt.R st:vote           | Голосование
      st:vote 1 | m13 18 1.12 | hook.L K go0.4          | Досрочно
      st:vote 2 | m18 28 1.15 | hammer.R KF go0.5       | Кворум
      ws 2    | m17 19 1.04 | upper.R L                 | Вставание всем телом
      run 2   | m16 24 1.1  | charge.R B go1.1          | Кампания
      ss 1    | m16 17 1.12 | back.L K wide             | Особое мнение
      air 2   | m9 18 1     | hammer.R a7 KF            | Сверху спущено
      1+3     | t13 37 0.84 | grab.L throw:press brk1   | Вынести вопрос
      2+4     | t13 38 0.84 | grab.R throw:drop brk2    | Закрыть вопрос`,
    costumes: [
      {
        skin: '#b8805c',
        pants: '#2c2a30',
        hair: '#1c1412',
        accent: '#c8281c',
        trim: '#d8a83c',
        belt: '#8a1c14',
        cut: 'crest wraps pads',
        face: 'angry bushy grim scar',
        eye: '#1c120c',
        shoes: '#1c1a1c',
      },
      {
        skin: '#b8805c',
        top: '#4a4a52',
        pants: '#1c2434',
        hair: '#1c1412',
        accent: '#2c6ac8',
        trim: '#c8d0dc',
        belt: '#2c4a7a',
        cut: 'crest wraps pads',
        cloth: 'tank',
        face: 'angry bushy grim scar',
        eye: '#1c120c',
        shoes: '#14181c',
      },
      {
        skin: '#b8805c',
        top: '#2c2c34',
        pants: '#2c2c34',
        hair: '#1c1412',
        sleeves: 'long',
        accent: '#a81c24',
        trim: '#f0ece4',
        belt: '#1c1c20',
        cut: 'parting tie glasses',
        cloth: 'lapels buttons',
        face: 'angry bushy scar',
        eye: '#1c120c',
        shoes: '#14100e',
      },
    ],
  }),
  makeFighter({
    id: 'colossus2',
    name: 'Колосс II',
    en: 'Colossus Second The Second',
    bio: 'Второй второй, но первее первого первого. Младшая сестра старшего брата, выше его на голову его головы. Слова говорит по два слова слова. Ботинок донашивает за собой. Турнир выиграла дважды в первый раз. (Перевод перевода Колосса, проверил проверивший.)',
    hp: 104,
    body: { bulk: 1.3, chest: 1.22, bust: 0.7, seat: 1.1, size: 1.24, head: 0.86 },
    weight: 1.2,
    walk: 1,
    run: 1.05,
    without: 'crouches',
    stance: 'boxer',
    stancePose: { p: [0, 0.86, 0], lh: [0.36, 0.36, -0.28], rh: [0.26, 0.3, 0.3] },
    stances: { twin: { name: 'Дважды два', guard: 'high', move: 1.6, exit: 'b', max: 60 } },
    backThrow: 'swing',
    wins: ['fist', 'flex', 'yawn'],
    intro: 'flex',
    stage: 'foundry',
    voice: 'colossus2',
    boss: true,
    sheet: `
      1       | h11 7 1.14  | jab.L                     | Раз раз
      1,1     | h11 7 1.14  | jab.L go0.25              | Раз раз раз раз
      1,2     | m13 12 1.18 | straight.R go0.3          | Два два
      1,2,1,2 | m17 18 1.18 | hammer.R KF               | Дважды дважды два
      1,2,1   | m13 11 1.12 | hook.L                    | Полтора полтора
      2       | m13 12 1.18 | straight.R                | Второй второй
      2,2     | m15 15 1.18 | hook.R K                  | Второй второй второй
      3       | m15 14 1.38 | side.L                    | Нога ноги
      3,3     | m15 14 1.38 | side.L K go0.3            | Ноги ноги
      4       | h15 17 1.4  | round.R K                 | Круг круга
      f+1     | m14 14 1.12 | elbow.L go0.45            | Ближе ближнего
      f+1,1   | m14 15 1.12 | elbow.R K go0.4           | Ближе близкого
      f+2     | m18 22 1.24 | straight.R B go0.55       | Дальше дальнего
      f+3     | m18 19 1.4  | front.L B go0.5           | Дверь двери
      b+1     | h14 15 1.18 | back.L1 K wide            | Спина к спине
      b+2     | m19 22 1.18 | hammer.R1 KF wide         | Поворот поворота
      b+4     | h18 21 1.42 | heel.R2 B wide            | Оборот оборотов
      df+1    | m13 11 1.08 | upper.L                   | Снизу из-под низа
      df+1,2  | m15 16 1.1  | upper.R L                 | Выше верха
      df+2    | m16 17 1.06 | upper.R L up              | Верх верхов
      df+4    | m15 14 1.36 | front.R                   | Шаг шага
      d+1     | sm12 8 1.06 | poke.L fc                 | Низ низа
      d+4     | l19 15 1.38 | sweep.R fc T              | Пол пола
      db+3    | l20 16 1.42 | slide.L T                 | Под под
      1+2     | m19 23 1.14 | push.R B go0.5            | Двумя двумя
      3+4     | m21 22 1.36 | flip.R KF lc8-34 go0.5    | Через через
      1+4     | x8 0 0      | taunt.L st:twin           | Дважды два
      st:twin 1 | m12 16 1.14 | hook.L K go0.5          | Четыре
      st:twin 2 | m16 25 1.2 | straight.R B go0.7       | Снова четыре
      st:twin 3 | l14 16 1.4 | sweep.L1 T go0.4         | Опять четыре
      ws 2    | m16 18 1.06 | upper.R L                 | Встала вставшая
      1+3     | t12 36 0.84 | grab.L throw:swing brk1   | Брошенный бросок
      2+4     | t12 38 0.84 | grab.R throw:press brk2   | Поднятый подъём`,
    costumes: [
      {
        skin: '#c08c68',
        top: '#c8281c',
        pants: '#2c2a30',
        hair: '#e8b040',
        accent: '#2c2a30',
        trim: '#e8b040',
        belt: '#e8b040',
        cut: 'crest braid wraps pads',
        cloth: 'tank',
        face: 'f angry scar',
        lip: '#8a3028',
        eye: '#5a2a10',
        shoes: '#2c2a30',
      },
      {
        skin: '#c08c68',
        top: '#2c6ac8',
        pants: '#e0e4ec',
        hair: '#e8b040',
        accent: '#1c3460',
        trim: '#f0f0f0',
        belt: '#1c3460',
        cut: 'crest braid wraps pads',
        cloth: 'tank',
        face: 'f angry scar',
        lip: '#8a3028',
        eye: '#5a2a10',
        shoes: '#1c3460',
      },
      {
        skin: '#c08c68',
        top: '#e8a0b8',
        pants: '#e8a0b8',
        hair: '#e8b040',
        sleeves: true,
        accent: '#f4f0f0',
        trim: '#f4f0f0',
        belt: '#f4f0f0',
        cut: 'high miniskirt bow',
        cloth: 'moon flowers',
        face: 'f wide smile scar',
        lip: '#c84868',
        eye: '#5a2a10',
        shoes: '#f4f0f0',
      },
    ],
  }),
  makeFighter({
    id: 'liu',
    name: 'Лю',
    en: 'Liu Swept',
    bio: 'Подметено. Здесь подметено. И там. Ты стоял? Подметено. Пять этажей, лестница, двор, турнир. Метла одна. Никто не спросил. Победителей много, мусора больше. Ушёл последний. Подметено. (Перевод: сметён.)',
    hp: 96,
    body: { size: 0.95, bulk: 0.9, chest: 0.94 },
    walk: 1.08,
    ss: 1.3,
    stance: 'postal',
    stancePose: { p: [0, 0.88, 0], lh: [0.3, 0.3, 0.1], rh: [0.3, -0.04, 0.2], lo: 0, ro: 0, cp: 0.1 },
    without: 'highs',
    stances: { broom: { name: 'Совок', low: true, parry: true, counter: true, move: 1, exit: 'release' } },
    backThrow: 'leg',
    wins: ['bow', 'ready', 'upright'],
    intro: 'bow',
    stage: 'post',
    voice: 'liu',
    sheet: `
      1       | m10 6 1.2   | poke.L up                 | Пыль
      1,1     | m10 6 1.2   | poke.R up                 | Пыль
      1,1,3   | l13 8 1.42  | sweep.L                   | Подметено
      1,2     | m12 9 1.25  | palm.R                    | Окурок
      2       | m12 9 1.28  | palm.R                    | Фантик
      2,3     | l14 9 1.42  | sweep.L                   | Подметено
      2,3,4   | l15 11 1.42 | sweep.R1 T                | Чисто
      3       | l14 8 1.42  | sweep.L                   | Метла
      3,3     | l14 8 1.42  | sweep.R                   | Метла
      3,3,4   | m15 14 1.42 | side.R K                  | Вынесено
      4       | m14 11 1.42 | front.R                   | Ведро
      4,3     | l15 10 1.42 | sweep.L                   | Лужа
      f+1     | m13 11 1.25 | palm.L go0.4              | Дверь
      f+2     | m16 16 1.32 | push.R B go0.5            | Вон
      f+3     | m15 13 1.45 | front.L K go0.4           | Порог
      b+1     | x20 0 0     | parry.L p:2-18 counter    | Мимо
      b+3     | l18 14 1.48 | sweep.L2 T wide           | Двор
      b+4     | m17 16 1.42 | heel.R1 K wide            | Ветер
      df+1    | m12 9 1.18  | upper.L                   | Паутина
      df+2    | m14 13 1.1  | upper.R L up              | Потолок
      df+2,4  | m14 13 1.42 | side.R B                  | Окно
      d+2     | sm11 7 1.18 | poke.R fc                 | Угол
      d+3     | l13 7 1.42  | sweep.L fc                | Крошки
      d+4     | l16 11 1.45 | sweep.R1 fc T             | Лестница
      db+2    | m17 15 1.2  | chop.R C                  | Мокро
      1+2     | m19 19 1.25 | hammer.R KF               | Ковёр
      3+4     | x8 0 0      | roll.L st:broom go0.4     | Совок
      st:broom 1 | m11 12 1.2 | upper.L L go0.3         | Поднято
      st:broom 3 | l12 11 1.45 | sweep.L1 T             | Собрано
      st:broom 4 | m14 16 1.42 | side.R B go0.5         | Выброшено
      ws 1    | m11 11 1.18 | upper.L                   | Разогнулся
      1+3     | t11 31 0.76 | grab.L throw:leg brk1     | Мешок
      2+4     | t11 32 0.76 | grab.R throw:whirl brk2   | Мешок`,
    costumes: [
      {
        skin: '#e0b48c',
        top: '#5a7a68',
        pants: '#4a5a54',
        hair: '#1c1a1c',
        sleeves: 'long',
        accent: '#d8702c',
        trim: '#d8c890',
        belt: '#3a4a44',
        cut: 'mop headband scarf',
        cloth: 'buttons',
        face: 'sleepy',
        eye: '#1c1614',
        shoes: '#2a2c2a',
      },
      {
        skin: '#e0b48c',
        top: '#d8702c',
        pants: '#3a4a54',
        hair: '#1c1a1c',
        sleeves: 'long',
        accent: '#f0f0e8',
        trim: '#f0f0e8',
        belt: '#2a343a',
        cut: 'mop headband scarf',
        cloth: 'hoops zip',
        face: 'sleepy',
        eye: '#1c1614',
        shoes: '#2a2c2a',
      },
      {
        skin: '#e0b48c',
        top: '#f0e8d0',
        pants: '#8a2c28',
        hair: '#1c1a1c',
        sleeves: 'long',
        accent: '#8a2c28',
        trim: '#d8b040',
        belt: '#d8b040',
        cut: 'mop headband sash',
        cloth: 'kimono',
        face: 'smile',
        eye: '#1c1614',
        shoes: null,
      },
    ],
  }),
];
