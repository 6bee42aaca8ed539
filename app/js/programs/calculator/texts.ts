/*
 * Registers the calculator's texts as pairs, Russian first and English second, for t to look up. A
 * {0} takes the first argument, so t('calc.bits', 32) gives "32 bits" in English.
 */
import { addTexts } from '#shell/texts.ts';

// Some keys are put together from names in the code: modes and statistics buttons are looked up as
// "calc." plus their name, so renaming either needs a change here too.
addTexts({
  'calc.title': ['Калькулятор', 'Calculator'],
  'calc.standard': ['Обычный', 'Standard'],
  'calc.scientific': ['Инженерный', 'Scientific'],
  'calc.grouping': ['Группы разрядов', 'Digit Grouping'],
  'calc.degrees': ['Градусы', 'Degrees'],
  'calc.radians': ['Радианы', 'Radians'],
  'calc.grads': ['Грады', 'Grads'],
  'calc.bits': ['{0} бит', '{0} bits'],
  'calc.stats': ['Статистика', 'Statistics'],
  'calc.back': ['К счёту', 'Return'],
  'calc.load': ['Взять', 'Load'],
  'calc.remove': ['Убрать', 'Remove'],
  'calc.removeAll': ['Убрать все', 'Clear All'],
  'calc.divideByZero': ['Деление на ноль невозможно.', 'Cannot divide by zero.'],
  'calc.badInput': ['Недопустимое значение.', 'Invalid input for function.'],
  'calc.overflow': ['Слишком большое число.', 'The number is too large.'],
  'calc.help': ['Как считать', 'How to Use the Calculator'],
  'calc.about': [
    'Калькулятор Orvane\nУмножает раньше, чем складывает, и помнит одно число.',
    'Orvane Calculator\nMultiplies before it adds, and remembers one number.',
  ],
});
