import { addTexts } from '#shell/texts.ts';

addTexts({
  'hearts.score': ['Счёт...', 'Score...'],
  'hearts.aboutTitle': ['О программе «Червы»', 'About Hearts'],
  'hearts.aboutText': [
    'Червы<br>За столом Паулина, Микеле и Бен. Они видят только свои карты, но всё запоминают.',
    'Hearts<br>With Paulina, Michele and Ben at the table. They see only their own cards, but forget none.',
  ],
  'hearts.Administrator': ['Администратор', 'Administrator'],
  'hearts.Paulina': ['Паулина', 'Paulina'],
  'hearts.Michele': ['Микеле', 'Michele'],
  'hearts.Ben': ['Бен', 'Ben'],
  'hearts.passLeft': ['Выберите три карты для Паулины (слева)', 'Select three cards to pass left, to Paulina'],
  'hearts.passRight': ['Выберите три карты для Бена (справа)', 'Select three cards to pass right, to Ben'],
  'hearts.passAcross': ['Выберите три карты для Микеле (напротив)', 'Select three cards to pass across, to Michele'],
  'hearts.pass': ['Передать', 'Pass'],
  'hearts.refused': ['Этой картой сейчас ходить нельзя.', 'This card may not be played now.'],
  'hearts.hand': ['Раздача', 'Hand'],
  'hearts.total': ['Всего', 'Total'],
  'hearts.scoreTitle': ['Счёт', 'Score'],
  'hearts.next': ['Дальше', 'Next Hand'],
  'hearts.until': [
    'Игра идёт до 100 очков. Побеждает тот, у кого их меньше.',
    'The game ends at 100 points. The lowest score wins.',
  ],
  'hearts.over': ['Игра окончена. Меньше всех очков: {0}.', 'The game is over. The lowest score: {0}.'],
});
