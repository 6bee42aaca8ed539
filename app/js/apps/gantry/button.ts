export { pushButton as button } from '../../shell/controls/form.ts';
