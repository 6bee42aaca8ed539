import { addTexts } from '#shell/texts.ts';

addTexts({
  'sol.score': ['Счёт: {0}', 'Score: {0}'],
  'sol.time': ['Время: {0}', 'Time: {0}'],
  'sol.deal': ['Сдать карты', 'Deal'],
  'sol.deck': ['Рубашка...', 'Deck...'],
  'sol.options': ['Параметры...', 'Options...'],
  'sol.aboutTitle': ['О программе «Косынка»', 'About Solitaire'],
  'sol.aboutText': [
    'Косынка<br>Карты нарисованы вручную, по одной точке. Двенадцать фигур позировали не шевелясь.',
    'Solitaire<br>The cards are drawn by hand, dot by dot. Twelve figures sat for them without moving.',
  ],
  'sol.deckTitle': ['Выбор рубашки', 'Select Card Back'],
  'sol.optionsTitle': ['Параметры', 'Options'],
  'sol.draw': ['Сдавать', 'Draw'],
  'sol.drawOne': ['По одной карте', 'One card'],
  'sol.drawThree': ['По три карты', 'Three cards'],
  'sol.scoring': ['Счёт', 'Scoring'],
  'sol.standard': ['Обычный', 'Standard'],
  'sol.vegas': ['На деньги', 'Vegas'],
  'sol.none': ['Без счёта', 'None'],
  'sol.timed': ['Игра на время', 'Timed game'],
  'sol.status': ['Строка состояния', 'Status bar'],
  'sol.newDeal': [
    'Если изменить раздачу или счёт, карты сдадут заново.',
    'Another way to draw or to score begins with a new deal.',
  ],
  'sol.again': ['Все карты собраны. Сдать ещё раз?', 'All cards are home. Deal again?'],
});
