import type { Area } from '../service.ts';

export default ((app, { sessions }) => {
  app.get('/api/auth/me', (request) => {
    const { id, firstName, lastName, username, isStaff } = sessions.bearerOf(request);
    return { ok: true, user: { id, name: `${firstName} ${lastName}`.trim() || username, role: isStaff ? 1 : 0, isAdmin: isStaff } };
  });
}) satisfies Area;
