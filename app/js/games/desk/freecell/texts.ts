import { addTexts } from '#shell/texts.ts';

addTexts({
  'fc.titleOf': ['FreeCell - игра № {0}', 'FreeCell - Game #{0}'],
  'fc.select': ['Выбрать игру...', 'Select Game...'],
  'fc.restart': ['Начать заново', 'Restart Game'],
  'fc.stats': ['Статистика...', 'Statistics...'],
  'fc.aboutTitle': ['О программе FreeCell', 'About FreeCell'],
  'fc.aboutText': [
    'FreeCell<br>32 000 раздач. Король видел их все и по-прежнему удивляется.',
    'FreeCell<br>32,000 deals. The king has seen them all and is still surprised.',
  ],
  'fc.selectTitle': ['Номер игры', 'Game Number'],
  'fc.selectText': ['Номер игры от 1 до 32000:', 'Game number from 1 to 32000:'],
  'fc.noSuchGame': [
    'Игры «{0}» нет. Номер должен быть от 1 до 32000.',
    'There is no game “{0}”. The number goes from 1 to 32000.',
  ],
  'fc.giveUp': [
    'Партия не доиграна и будет засчитана как проигранная. Начать другую?',
    'This game is not over and will count as lost. Start another one?',
  ],
  'fc.againText': [
    'Вернуть карты на места и начать эту партию заново?',
    'Lay the cards back and start this game again?',
  ],
  'fc.winTitle': ['Игра окончена', 'Game Over'],
  'fc.winText': ['Поздравляем, вы выиграли!<br>Сыграть ещё раз?', 'Congratulations, you win!<br>Play again?'],
  'fc.stuckText': ['Ходов больше нет.', 'There are no more moves.'],
  'fc.noRoom': [
    'Перенести нужно карт: {0}. Свободных мест хватит только на {1}.',
    'That takes moving {0} cards, but there is only room to move {1}.',
  ],
  'fc.takeBack': ['Отменить ход', 'Undo'],
  'fc.left': ['Осталось карт: {0}', 'Cards left: {0}'],
  'fc.moves': ['Ходов: {0}', 'Moves: {0}'],
  'fc.statsTitle': ['Статистика', 'Statistics'],
  'fc.won': ['Выиграно', 'Won'],
  'fc.lost': ['Проиграно', 'Lost'],
  'fc.share': ['Доля побед', 'Games won'],
  'fc.streak': ['Сейчас подряд', 'Current streak'],
  'fc.streakWon': ['{0} (победы)', '{0} (wins)'],
  'fc.streakLost': ['{0} (поражения)', '{0} (losses)'],
  'fc.bestWin': ['Побед подряд, рекорд', 'Longest run of wins'],
  'fc.bestLoss': ['Поражений подряд, рекорд', 'Longest run of losses'],
  'fc.clear': ['Очистить', 'Clear'],
});
