import { readMoves } from './moves.ts';

/** What everybody learns in the first winter. A fighter's own move of the same command stands for the common one. */
export const COMMON = readMoves(`
  1          | h10 5 1.12  | jab.L                 | Прямой
  1,1        | h10 6 1.15  | jab.L go0.22          | Ещё прямой
  1,2        | h11 8 1.2   | straight.R go0.2      | Раз-два
  1,2,3      | m17 13 1.35 | front.L K go0.25      | Раз-два и ногой
  2          | h12 8 1.2   | straight.R            | Дальний прямой
  2,1        | m14 9 1.15  | hook.L go0.2          | Дальний и сбоку
  3          | m15 12 1.4  | front.L               | Ногой в корпус
  4          | h13 14 1.4  | round.R chK           | Ногой в голову
  f+1        | m14 11 1.15 | elbow.L go0.3         | Локоть
  f+2        | m16 14 1.25 | hook.R go0.25 chC     | Сбоку с шагом
  f+3        | m17 15 1.45 | side.L K              | Ногой сбоку
  f+4        | m14 12 1.1  | knee.R go0.35         | Колено
  b+1        | m15 11 1.1  | back.L                | Тыльной стороной
  b+2        | h17 15 1.2  | hook.R chK            | Размашистый
  b+3        | m18 15 1.4  | round.L S             | Дуга
  b+4        | h16 18 1.45 | heel.R1 K wide        | Разворот
  d+1        | sm11 5 1.05 | poke.L fc             | Тычок снизу
  d+2        | sm13 8 1.1  | poke.R fc             | Тычок подальше
  d+3        | l16 8 1.3   | sweep.L fc            | По щиколотке
  d+4        | l19 12 1.4  | sweep.R fc chT        | Подсечка
  df+1       | m13 9 1.12  | upper.L go0.2         | Под рёбра
  df+1,2     | h12 10 1.2  | straight.R go0.25     | Под рёбра и прямой
  df+2       | m15 14 1.05 | upper.R L up          | Снизу вверх
  df+3       | m16 12 1.35 | side.L                | Ногой под рёбра
  df+4       | m13 11 1.35 | front.R up            | Носком
  db+3       | l20 13 1.4  | sweep.L T             | Большая подсечка
  db+4       | l17 9 1.35  | sweep.R fc            | По голени
  u+3        | m18 14 1.25 | hop.L lc6-26          | С подскоком
  uf+4       | m19 16 1.25 | knee.R L lc7-28 go0.5 | Колено в прыжке
  f,f+2      | m15 18 1.3  | straight.R B go0.7    | С разбега прямой
  f,f+3      | m18 17 1.5  | side.L K go0.8        | С разбега ногой
  f,f+1      | h13 12 1.2  | jab.L go0.7           | Издалека
  1+2        | m18 18 1.15 | push.R B go0.3        | Двумя руками
  3+4        | m22 18 1.35 | flip.R KF lc8-34 go0.4 | Кувырок через ногу
  ws 1       | m13 10 1.12 | upper.L               | Вставая, снизу
  ws 2       | m15 14 1.08 | upper.R L             | Вставая, вверх
  ws 3       | m15 12 1.35 | side.L                | Вставая, ногой
  ws 4       | m12 10 1.3  | front.R               | Вставая, носком
  fc 3       | l16 8 1.35  | sweep.L fc            | Сидя по ноге
  fc df+2    | m16 13 1.1  | upper.R S             | Сидя под дых
  ss 1       | m15 11 1.15 | hook.L wide           | С шага сбоку
  ss 2       | m16 14 1.2  | hook.R chL            | С шага наотмашь
  ss 3       | l18 11 1.35 | sweep.L T             | С шага по ногам
  ss 4       | h17 17 1.45 | heel.R1 K             | С шага разворот
  run 1      | m14 16 1.2  | elbow.L K go0.9       | С бега локоть
  run 2      | m16 18 1.25 | hammer.R KF go0.9     | С бега сверху
  run 3      | l18 16 1.5  | slide.L T go1.1       | Подкат
  run 4      | m20 22 1.55 | side.R B go1.2 lc6-22 | С бега в прыжке
  ram        | m6 14 1.1   | charge.R K go0.5      | Таран
  bt 1       | m12 9 1.1   | back.L                | Спиной: тылом руки
  bt 2       | m15 14 1.15 | hook.R S              | Спиной: с разворота
  bt 3       | l17 11 1.35 | sweep.L               | Спиной: по ногам
  bt 4       | h15 16 1.4  | heel.R K              | Спиной: пяткой
  air 1      | m7 9 0.95   | chop.L a6             | В прыжке рукой
  air 2      | m8 12 1     | hammer.R a6 KF        | В прыжке сверху
  air 3      | m7 10 1.15  | side.L a7             | В прыжке ногой
  air 4      | m9 14 1.2   | front.R a7 K          | В прыжке дальше
  down 3     | l15 9 1.35  | sweep.L               | Лёжа по ногам
  down 4     | m17 11 1.35 | front.R K             | Лёжа вверх
  d+3+4      | m20 14 1    | stomp.R gr onlyGround | Сверху на лежачего
  1+3        | t12 32 0.72 | grab.L throw:hip brk1 | Бросок через бедро
  2+4        | t12 34 0.72 | grab.R throw:shoulder brk2 | Бросок через плечо
`);
