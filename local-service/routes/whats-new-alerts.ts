/*
 * Tells a signed-in person how many published items are unread and notes when they have been read.
 * Both routes share one NewsAlerts object, which remembers in memory how many items each person
 * has seen.
 */
import type { Person } from '../people/person.ts';
import type { Area } from '../service.ts';

interface NewsAlert {
  title: string;
  body: string;
  link: string;
}

/**
 * New items belong at the end: the seen count is used as a start index into this list, and the
 * last entry is reported as the latest.
 */
const published: NewsAlert[] = [
  {
    title: 'تازه‌های پزشکی',
    body: 'پیش از تجویز کلشی‌سین، دربارهٔ کلاریترومایسین بپرسید.',
    link: '/whats-new/colchicine-and-clarithromycin',
  },
];

/** Which published items each person has not seen. */
export class NewsAlerts {
  private readonly seen = new Map<Person, number>();

  unreadOf(person: Person): NewsAlert[] {
    return published.slice(this.seen.get(person) ?? 0);
  }

  markRead(person: Person): void {
    this.seen.set(person, published.length);
  }
}

export default ((app, state) => {
  const alerts = state.shared(NewsAlerts);

  app.get('/api/whatsNew/notifications/unread-count', (request) => {
    const unread = alerts.unreadOf(state.sessions.bearerOf(request));
    return { ok: true, count: unread.length, latest: unread.at(-1) ?? null };
  });

  app.post('/api/whatsNew/notifications/read', (request) => {
    alerts.markRead(state.sessions.bearerOf(request));
    return { ok: true, count: 0 };
  });
}) satisfies Area;
