import { addTexts } from '#shell/texts.ts';

addTexts({
  'pinball.pause': ['Пауза', 'Pause'],
  'pinball.scores': ['Рекорды...', 'High Scores...'],
  'pinball.aboutText': [
    'Пинбол: «Глубина»<br>Шар стальной, рыба-удильщик голодная. Кормить не обязательно.',
    'Pinball: The Deep<br>The ball is steel, the anglerfish is hungry. You need not feed it.',
  ],
  'pinball.bestTitle': ['Рекорды', 'High Scores'],
  'pinball.none': ['Рекордов пока нет', 'No high scores yet'],
});
