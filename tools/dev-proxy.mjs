import { apiFolders } from '../local-service/api-folders.mjs';

/** What `ng serve` leaves to the API: the server that `npm run dev` starts beside it, or else that of `npm start`. */
export default {
  [`^/(${apiFolders.join('|')})/`]: { target: process.env.TALVORA_API ?? 'http://localhost:4300' },
};
