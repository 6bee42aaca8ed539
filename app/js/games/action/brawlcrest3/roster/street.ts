import type { FighterDef } from '../rules/definition.ts';
import { makeFighter } from './make.ts';

/** Those whom one meets on the way to work. */
export const street: readonly FighterDef[] = [
  makeFighter({
    id: 'zinaida',
    name: 'Зинаида',
    en: 'Zinaida Slow Post',
    bio: 'Почтальон. Настоящего времени не имела и не будет. Спешила один раз, в детстве, и больше не станет. Ты был доставлен вчера, распишешься завтра. Кто ждал письма, тот дождался удара. Пришла, потому что у турнира был адрес. (Переводил Эрнест, он получил на руки.)',
    body: { bust: 1, seat: 1.06, bulk: 0.96, chest: 0.95 },
    walk: 0.82,
    run: 0.8,
    without: 'runs',
    stance: 'postal',
    stances: {
      wait: { name: 'До востребования', guard: 'high', parry: true, pOnly: 'p', counter: true, exit: 'b', max: 60 },
    },
    backThrow: 'drop',
    wins: ['salute', 'think', 'wave'],
    stage: 'post',
    voice: 'zinaida',
    sheet: `
      1       | h11 6 1.18  | palm.L                    | Извещение
      1,1     | h10 6 1.2   | palm.L go0.3              | Повторное извещение
      1,1,2   | m16 15 1.3  | chop.R K go0.3            | Последнее извещение
      1,2     | m13 10 1.25 | straight.R go0.3          | Заказное
      1,2,4   | l17 11 1.4  | sweep.R T                 | Заказное с уведомлением
      2       | m14 12 1.28 | straight.R                | Письмо
      2,1     | h12 9 1.25  | back.L go0.2              | Ответ на письмо
      2,1,2   | m17 17 1.35 | push.R B go0.35           | Переписка окончена
      3       | m16 12 1.42 | front.L                   | Калитка
      3,3     | m14 11 1.42 | front.L go0.3             | Вторая калитка
      4       | h15 15 1.45 | round.R chK               | Собака не кусала
      f+1     | m15 13 1.3  | push.R go0.35             | Посылка
      f+1,2   | m18 16 1.3  | hammer.R KF go0.3         | Посылка, верх тут
      f+2     | m19 20 1.38 | straight.R B go0.45       | Ценная бандероль
      f+4     | m14 12 1.15 | knee.R go0.3              | Порог
      b+1     | h13 12 1.25 | back.L wide chS           | Не по адресу
      b+2     | m21 22 1.3  | chop.R KF go0.2           | Штемпель
      b+4     | h18 18 1.48 | heel.R1 K wide            | Обратный адрес
      df+1    | m14 11 1.2  | upper.L                   | Под дверь
      df+1,2  | m15 13 1.2  | upper.R L                 | Под дверь и в окно
      df+2    | m16 15 1.1  | upper.R L up              | Верхний ящик
      df+3    | m17 13 1.4  | side.L                    | Нижний ящик
      d+2     | sm14 9 1.2  | poke.R fc                 | Щель
      db+3    | l19 13 1.42 | sweep.L T                 | Порог мокрый
      db+4    | l18 10 1.4  | sweep.R fc                | Подписка
      1+2     | m20 21 1.25 | push.R B go0.4            | Сумка целиком
      1+4     | x8 0 0      | taunt.R st:wait           | До востребования
      st:wait 1 | m13 16 1.25 | straight.L K go0.4      | Востребовано
      st:wait 4 | l16 15 1.45 | sweep.R T               | Не явились
      ws 2    | m15 15 1.15 | upper.R L                 | Из глубины сумки
      ss 2    | m17 16 1.3  | chop.R C                  | Соседям
      1+3     | t12 32 0.78 | grab.L throw:whirl brk1   | Вручить лично
      2+4     | t12 34 0.78 | grab.R throw:knees brk2   | Под расписку`,
    costumes: [
      {
        skin: '#e0ac8c',
        top: '#28488e',
        pants: '#1c2c50',
        hair: '#7a3a20',
        sleeves: 'long',
        accent: '#28488e',
        trim: '#e8c050',
        belt: '#7a4a28',
        cut: 'bob cap bag skirt',
        cloth: 'buttons collar letter',
        face: 'f kind lips',
        lip: '#b8484a',
        eye: '#3a5a4a',
        shoes: '#3a2418',
      },
      {
        skin: '#e0ac8c',
        top: '#c89a3c',
        pants: '#5a3a20',
        hair: '#7a3a20',
        sleeves: 'long',
        accent: '#8a3a24',
        trim: '#fff0c8',
        belt: '#3a2418',
        cut: 'bob cap bag skirt',
        cloth: 'buttons collar letter',
        face: 'f kind lips',
        lip: '#b8484a',
        eye: '#3a5a4a',
        shoes: '#2a1a14',
      },
      {
        skin: '#e0ac8c',
        top: '#f0f0ea',
        pants: '#f0f0ea',
        hair: '#c8c8cc',
        sleeves: 'long',
        accent: '#c02828',
        trim: '#c02828',
        belt: '#c02828',
        cut: 'bob headscarf bag gown',
        cloth: 'flowers',
        face: 'f smile lips',
        lip: '#c03040',
        eye: '#3a5a4a',
        shoes: '#c02828',
      },
    ],
  }),
  makeFighter({
    id: 'ernest',
    name: 'Эрнест',
    en: 'Ernest Second Move',
    bio: 'Шахматист. Если бы ты начал, он бы кончил. Всегда давал бы ход белым, а белыми был бы ты. Однажды думал бы шесть часов, и соперник ушёл бы сам. На турнир пришёл бы за ничьей, но ничьих бы не дали. (Переводил бы Гаврила, если бы умел.)',
    body: { bulk: 0.88, chest: 0.92, size: 1.02 },
    walk: 0.9,
    without: 'runs',
    stance: 'chess',
    stances: { think: { name: 'Раздумье', guard: 'high', parry: true, rev: true, revDmg: 20, exit: 'b', max: 48 } },
    backThrow: 'whirl',
    wins: ['think', 'shrug', 'folded'],
    intro: 'bow',
    stage: 'park',
    voice: 'ernest',
    sheet: `
      1       | h10 5 1.15  | jab.L                     | Пешка
      1,2     | h11 8 1.25  | straight.R go0.25         | Пешка вперёд
      1,2,1   | m15 12 1.25 | chop.L K                  | Пешка прошла
      1,4     | l18 10 1.4  | sweep.R                   | Взятие на проходе
      2       | m13 11 1.25 | palm.R                    | Слон
      2,2     | m15 14 1.3  | straight.R K go0.3        | Два слона
      2,3     | h14 12 1.42 | round.L                   | Слон и конь
      3       | m16 13 1.42 | side.L                    | Ладья
      3,4     | m17 16 1.45 | side.R K go0.2            | Две ладьи
      4       | h14 14 1.42 | round.R                   | Конь
      4,4     | m16 15 1.42 | axe.R KF                  | Вилка
      f+1     | m14 11 1.25 | chop.L go0.3              | Темп
      f+2     | m18 18 1.4  | straight.R B go0.4        | Атака по линии
      f+3     | m15 14 1.45 | front.L go0.3 K           | Открытая вертикаль
      b+1     | x22 0 0     | parry.L p:3-17 counter    | Защита двух коней
      b+2     | h16 17 1.25 | back.R1 K wide            | Рокировка
      b+3     | x24 0 0     | parry.R p:4-20 kicks rev24 | Ответный гамбит
      b+4     | m20 20 1.4  | axe.R KF                  | Сдвоенные пешки
      df+1    | m13 10 1.2  | upper.L                   | Шах
      df+1,2  | m16 15 1.2  | upper.R L                 | Шах и вверх
      df+2    | m15 13 1.1  | upper.R L up              | Шах с поля
      df+4    | m14 12 1.4  | front.R                   | Размен
      d+3     | l17 10 1.36 | sweep.L fc                | Жертва пешки
      db+4    | l20 15 1.42 | sweep.R T                 | Мельница
      db+2    | m17 14 1.1  | elbow.R C                 | Пат
      1+2     | m21 24 1.2  | hammer.R KF               | Сброс фигур
      1+4     | x8 0 0      | taunt.L st:think          | Раздумье
      st:think 2 | m12 18 1.3 | straight.R K go0.5      | Домашняя заготовка
      st:think 3 | l16 14 1.42 | sweep.L T              | Отложенный ход
      ws 1    | m13 12 1.2  | upper.L S                 | Пешка в ферзи
      1+3     | t12 33 0.74 | grab.L throw:shoulder brk1 | Мат в один ход
      2+4     | t12 35 0.74 | grab.R throw:swing brk2   | Мат в два хода`,
    costumes: [
      {
        skin: '#e8c0a4',
        top: '#3c2c28',
        pants: '#2c2422',
        hair: '#a8a09a',
        sleeves: 'long',
        accent: '#7a1c24',
        trim: '#f0e8d8',
        cut: 'parting glasses bow tails',
        cloth: 'lapels buttons',
        face: 'old narrow grim',
        eye: '#4a3a28',
        shoes: '#14100e',
      },
      {
        skin: '#e8c0a4',
        top: '#e8e0d0',
        pants: '#c8bca4',
        hair: '#a8a09a',
        sleeves: 'long',
        accent: '#1c1a1a',
        trim: '#1c1a1a',
        cut: 'parting glasses bow tails',
        cloth: 'lapels buttons',
        face: 'old narrow grim',
        eye: '#4a3a28',
        shoes: '#5a4a38',
      },
      {
        skin: '#e8c0a4',
        top: '#f4ecd8',
        pants: '#1c1a1a',
        hair: '#a8a09a',
        sleeves: 'long',
        accent: '#1c1a1a',
        trim: '#c8a040',
        cut: 'parting glasses tophat',
        cloth: 'checks',
        face: 'old wide smile',
        eye: '#4a3a28',
        shoes: '#14100e',
      },
    ],
  }),
  makeFighter({
    id: 'gavrila',
    name: 'Гаврила',
    en: 'Gavrila Between Floors',
    bio: 'Лифтёр-механик. Стоит шахта, ездит кабина, бьёт локоть. Слов маленьких не держит, они застревают дверях. Чинил лифт два года, ехал нём один раз, вниз, быстро. Турнир высокий, лестницы устал, будет лифт. (Переводила Магда, воды не хватило, слов тоже.)',
    body: { bulk: 1.08, chest: 1.08 },
    without: 'highs',
    ss: 1.15,
    stance: 'lift',
    stances: { shaft: { name: 'Шахта', low: true, exit: 'release', move: 0.9 } },
    backThrow: 'press',
    wins: ['flex', 'folded', 'point'],
    stage: 'roof',
    voice: 'gavrila',
    sheet: `
      1       | m11 7 0.98  | elbow.L go0.3             | Локоть
      1,1     | m11 7 0.98  | elbow.R go0.3             | Другой локоть
      1,1,1   | m13 11 1.02 | elbow.L go0.35 S          | Локтей больше нет
      1,1,2   | m15 14 1.05 | upper.R L                 | Этаж вверх
      1,2     | m12 10 1.02 | elbow.R go0.3             | Двери закрываются
      2       | m13 11 1.02 | elbow.R go0.35            | Кнопка
      2,1     | m13 11 1.02 | elbow.L go0.3             | Кнопка ещё
      2,4     | m15 14 1.15 | knee.R K go0.3            | Кнопка коленом
      3       | m15 12 1.36 | front.L                   | Порог кабины
      4       | m14 12 1.1  | knee.R go0.4              | Противовес
      4,1     | m13 12 1     | elbow.L go0.3 chC        | Противовес, потом я
      f+1     | m14 14 1.05 | elbow.L K go0.55          | Кабина пришла
      f+2     | m18 19 1.1  | charge.R B go0.7          | Кабина не остановилась
      f+3     | m17 15 1.42 | side.L K                  | Аварийный выход
      f+4     | m15 14 1.15 | knee.R C go0.5            | Ускорение
      b+1     | m16 14 1.05 | back.L S wide             | Ключ трёхгранный
      b+2     | m20 21 1.05 | hammer.R KF go0.3         | Кувалда
      b+4     | m17 16 1.35 | heel.R1 K                 | Оборот лебёдки
      df+1    | m13 10 1.02 | elbow.L                   | Между этажей
      df+1,1  | m14 13 1.02 | upper.L L                 | Между этажей, выше
      df+2    | m15 15 1    | upper.R L up              | Последний этаж
      d+1     | sm12 6 1    | elbow.L fc go0.25         | Смазка
      d+2     | sm14 9 1.02 | elbow.R fc go0.25         | Много смазки
      d+4     | l18 12 1.36 | sweep.R fc T              | Ступенька
      db+2    | m19 17 1    | butt.R C go0.35           | Застряли
      1+2     | m19 20 1.05 | hips.R B go0.5            | Кабина полная
      3+4     | x9 0 0      | roll.R st:shaft go0.8     | Вниз
      st:shaft 1 | m13 15 1.02 | upper.L L2 go0.4       | Вверх
      st:shaft 4 | l15 14 1.4 | sweep.R T               | Подвал
      ws 1    | m12 13 1.02 | elbow.L C                 | Вышел третий
      ss 1    | m13 14 1.02 | elbow.L K go0.4           | Дверь сбоку
      1+3     | t12 33 0.74 | grab.L throw:drop brk1    | Обрыв троса
      2+4     | t12 32 0.74 | grab.R throw:knees brk2   | Проверка троса`,
    costumes: [
      {
        skin: '#d09470',
        top: '#d8d0c0',
        pants: '#d07818',
        hair: '#2a1c14',
        sleeves: true,
        accent: '#2a2a2e',
        trim: '#f0c040',
        belt: '#3a2a20',
        cut: 'crew wrench headband pads',
        cloth: 'overall',
        face: 'bushy stubble angry',
        eye: '#3a2a1a',
        shoes: '#3a2c20',
        gloves: '#8a6a40',
      },
      {
        skin: '#d09470',
        top: '#3a4a58',
        pants: '#26425c',
        hair: '#2a1c14',
        sleeves: true,
        accent: '#d02c1c',
        trim: '#c8d0d8',
        belt: '#1c1c20',
        cut: 'crew wrench headband pads',
        cloth: 'overall',
        face: 'bushy stubble angry',
        eye: '#3a2a1a',
        shoes: '#1c1c20',
        gloves: '#c8c0a0',
      },
      {
        skin: '#d09470',
        pants: '#3a3a3e',
        hair: '#2a1c14',
        accent: '#f0b020',
        trim: '#f0b020',
        belt: '#f0b020',
        cut: 'crew wrench wraps',
        cloth: 'braces',
        face: 'bushy stubble smile',
        eye: '#3a2a1a',
        shoes: '#2a2a2a',
      },
    ],
  }),
  makeFighter({
    id: 'magda',
    name: 'Магда',
    en: 'Magda Eleven Kilos',
    bio: 'Водолаз. Сапоги: одиннадцать килограммов. Левый. Правый тоже. Дно, рыба, тишина. Наверху шум, турнир, ты. Глаголы: на берегу. Кулак: вот. Зачем здесь? Награда: насос. (Перевод: Бруно. Качество: сборная.)',
    hp: 108,
    body: { bulk: 1.14, bust: 0.7, seat: 1.08, size: 1.02 },
    weight: 1.18,
    walk: 0.7,
    dash: 0.75,
    run: 0.7,
    jump: 0.72,
    without: 'jumps',
    stance: 'diver',
    stances: { depth: { name: 'Глубина', guard: 'high', hp: 2, noThrow: true, exit: 'b', max: 150 } },
    backThrow: 'press',
    wins: ['wave', 'flex', 'upright'],
    stage: 'quay',
    voice: 'magda',
    sheet: `
      1       | h12 8 1.15  | straight.L                | Пузырь
      1,2     | m13 11 1.2  | straight.R go0.3          | Пузырь, пузырь
      1,2,2   | m18 17 1.2  | hammer.R KF               | Якорь
      1,4     | l17 13 1.4  | sweep.R                   | Водоросль
      2       | m15 14 1.2  | straight.R go0.25         | Волна
      2,2     | m17 16 1.2  | hook.R K go0.25           | Девятая волна
      3       | m17 16 1.4  | front.L K                 | Сапог
      3,4     | m19 19 1.42 | front.R B go0.3           | Пара сапог
      4       | m18 18 1.42 | side.R K                  | Сапог правый
      f+1     | m15 13 1.15 | push.R go0.4              | Прилив
      f+1,2   | m17 17 1.15 | push.R B go0.4            | Отлив
      f+2     | m20 24 1.25 | straight.R B go0.5        | Ледокол
      f+3     | m19 19 1.42 | stomp.L KF go0.4          | Свинец
      f+4     | m18 18 1.15 | knee.R C go0.4            | Свинец, снизу
      b+1     | h15 14 1.2  | back.L wide S             | Весло
      b+2     | m22 25 1.2  | hammer.R KF go0.3         | Кессон
      b+3     | l21 17 1.42 | sweep.L T                 | Мель
      b+4     | m19 20 1.4  | heel.R1 K wide            | Водоворот
      df+1    | m14 12 1.12 | upper.L                   | Поплавок
      df+2    | m17 18 1.1  | upper.R L up              | Всплытие
      df+2,1  | m15 12 1.15 | hook.L K                  | Всплытие, волна
      d+1     | sm13 8 1.1  | poke.L fc                 | Ил
      d+3     | l17 12 1.36 | sweep.L fc                | Песок
      d+4     | l20 15 1.4  | stomp.R fc                | Рак
      1+2     | m21 24 1.12 | push.R B go0.4            | Давление
      1+4     | x9 0 0      | taunt.R st:depth          | Глубина
      st:depth 1 | m16 19 1.15 | straight.L K go0.5     | Сигнал
      st:depth 2 | m19 25 1.2 | hammer.R KF go0.5       | Дно
      ws 2    | m16 18 1.12 | upper.R L                 | Рывок: верёвка
      ss 2    | m18 19 1.2  | hook.R K                  | Борт
      1+3     | t13 36 0.78 | grab.L throw:press brk1   | Подъём
      2+4     | t13 37 0.78 | grab.R throw:drop brk2    | Погружение`,
    costumes: [
      {
        skin: '#d8a888',
        top: '#6a6a4e',
        pants: '#5c5c46',
        hair: '#5a2c1c',
        sleeves: 'long',
        accent: '#3a3a30',
        trim: '#c8862c',
        belt: '#3a2c20',
        cut: 'bald helmet lead',
        cloth: 'ribs rivets',
        face: 'f',
        gloves: '#4a3424',
        shoes: '#6a5a34',
      },
      {
        skin: '#d8a888',
        top: '#a83a24',
        pants: '#8a2e20',
        hair: '#5a2c1c',
        sleeves: 'long',
        accent: '#2a2a2a',
        trim: '#a8b4b8',
        belt: '#1c1c1c',
        cut: 'bald helmet lead',
        cloth: 'ribs rivets',
        face: 'f',
        gloves: '#1c1c1c',
        shoes: '#4a5054',
      },
      {
        skin: '#d8a888',
        top: '#e8ece8',
        pants: '#1c3054',
        hair: '#8a3a1c',
        sleeves: 'long',
        accent: '#1c3c74',
        trim: '#c8862c',
        belt: '#7a4a28',
        cut: 'braid lead',
        cloth: 'sailor',
        face: 'f freckles smile',
        lip: '#b05048',
        eye: '#3a7a8a',
        shoes: '#6a5a34',
      },
    ],
  }),
  makeFighter({
    id: 'bruno',
    name: 'Бруно',
    en: 'Bruno The Squad',
    bio: 'Боксёр, он же команда. Сборная Бруно выходят в составе: левая, правая, голова в запасе. Нога на скамейке, её выпустят один раз. Мы выиграли у себя 3:2 и собой довольны. Пришли в полном составе, один заболел, но это тоже мы. (Переводила Мирра в роли Бруно.)',
    body: { bulk: 1.12, chest: 1.16, belly: 1 },
    dash: 1.15,
    without: 'kicks',
    stance: 'boxer',
    stances: {
      bob: { name: 'Защита сборной', guard: 'high', move: 1.2, parry: true, pOnly: 'p', counter: true, max: 70 },
    },
    wins: ['flex', 'fist', 'clap'],
    intro: 'flex',
    stage: 'neon',
    voice: 'bruno',
    sheet: `
      1       | h9 5 1.16   | jab.L                     | Левый край
      1,1     | h9 5 1.18   | jab.L go0.25              | Левый край, пас
      1,1,2   | h11 10 1.25 | straight.R go0.3 K        | Пас, удар, гол
      1,2     | h10 8 1.22  | straight.R go0.25         | Обе стороны
      1,2,1   | m12 9 1.12  | hook.L                    | Трое в атаке
      1,2,1,2 | m14 15 1.12 | upper.R L                 | Вся сборная
      2       | h11 9 1.24  | straight.R                | Правый край
      2,1     | m12 9 1.12  | hook.L go0.2              | Перевод на фланг
      2,1,2   | m13 14 1.15 | hook.R K                  | Навес
      3       | m12 9 1.08  | upper.L go0.2             | Замена: левая вместо ноги
      3,4     | m13 12 1.1  | hook.R go0.2              | Двойная замена
      4       | m14 13 1.12 | hook.R go0.3              | Замена: правая
      f+1     | m13 11 1.15 | hook.L go0.4              | Прессинг
      f+1,2   | m14 14 1.2  | straight.R B go0.4        | Прессинг по всему полю
      f+2     | m16 19 1.3  | straight.R B go0.55       | Капитан
      b+1     | h14 13 1.15 | hook.L chC wide           | Офсайд
      b+2     | h18 21 1.2  | hook.R K wide             | Дальний удар
      b+3     | x9 0 0      | taunt.L st:bob go-0.3     | Автобус у ворот
      df+1    | m12 9 1.08  | upper.L                   | Под стенку
      df+1,2  | m14 13 1.1  | upper.R S                 | Под стенку и в девятку
      df+2    | m14 14 1.05 | upper.R L up              | Свеча
      df+4    | m26 30 1.5  | side.R B go0.6            | НОГА
      d+1     | sm10 6 1.08 | poke.L fc                 | По корпусу
      d+2     | sm13 10 1.12 | poke.R fc                | По корпусу, вторая смена
      d+3     | l17 11 1.1  | poke.L fc                 | Удар ниже табло
      d+4     | l20 14 1.12 | poke.R fc T               | Скользкое поле
      db+2    | m18 17 1.08 | hook.R C go0.2            | Печень болельщика
      1+2     | m17 18 1.15 | push.R B go0.4            | Финальный свисток
      st:bob 1 | m11 13 1.12 | hook.L C go0.3            | Контратака
      st:bob 2 | m13 18 1.2 | straight.R K go0.5        | Контратака вдвоём
      ws 1    | m11 11 1.08 | upper.L                   | С низкого старта
      ws 2    | m14 15 1.08 | upper.R L                 | Подъём таблицы
      1+3     | t12 31 0.74 | grab.L throw:knees brk1   | Коллективный отбор
      2+4     | t12 33 0.74 | grab.R throw:hip brk2     | Трансфер`,
    costumes: [
      {
        skin: '#8a5638',
        pants: '#c8281c',
        hair: '#140e0c',
        accent: '#d82c1c',
        trim: '#f4f0e4',
        belt: '#f4f0e4',
        shorts: true,
        cut: 'crew mitts',
        face: 'bushy angry',
        eye: '#1c120c',
        shoes: '#f0f0ec',
      },
      {
        skin: '#8a5638',
        pants: '#1c4ca8',
        hair: '#140e0c',
        accent: '#1c50b8',
        trim: '#f0c838',
        belt: '#f0c838',
        shorts: true,
        cut: 'crew mitts',
        face: 'bushy angry',
        eye: '#1c120c',
        shoes: '#1c1c20',
      },
      {
        skin: '#8a5638',
        top: '#1c7a3c',
        pants: '#f0f0ec',
        hair: '#140e0c',
        accent: '#f0f0ec',
        trim: '#f0f0ec',
        belt: '#1c7a3c',
        sleeves: true,
        shorts: true,
        cut: 'crew mitts',
        cloth: 'number hoops',
        face: 'bushy smile',
        eye: '#1c120c',
        shoes: '#1c7a3c',
      },
    ],
  }),
];
