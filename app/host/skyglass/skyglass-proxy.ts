import { createGateway } from './gateway.ts';

/** The gateway as the application uses it: through a closed door. */
export const { handlePage, handleForm, close } = createGateway();
