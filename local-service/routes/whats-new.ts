/*
 * Serves a feed of clinical updates as filtered pages, as single items in full and as counts for
 * each specialty. Two lists are merged and sorted once at load, and all the routes read that one
 * feed. An update holds its age in months, which becomes a date only when it is shown, so the
 * dates move along with the calendar.
 */
import { pitfalls } from '../content/news/pitfalls.ts';
import type { ClinicalUpdate } from '../content/news/clinical-update.ts';
import { writtenUpdates } from '../content/news/written.ts';
import type { Area } from '../service.ts';

interface FeedQuery {
  specialty?: string;
  category?: string;
  page?: string;
  limit?: string;
}

/** Every update concerns the generalist. */
const forEverybody = 'General Medicine';

/**
 * Newest first. Spreading into a new array keeps the sort from reordering the imported lists.
 */
const feed = [...writtenUpdates, ...pitfalls].sort((one, other) => one.monthsAgo - other.monthsAgo);

function monthBefore(monthsAgo: number): string {
  const now = new Date();
  // Date.UTC accepts a negative month and rolls back into the year before: in February, index 1
  // minus 3 is -2, which is November. The day defaults to the first, so a short month cannot spill
  // over.
  const month = new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - monthsAgo));
  // Without the UTC zone, midnight on the first would fall in the previous month on a server west
  // of Greenwich.
  return month.toLocaleDateString('en-US', { month: 'long', year: 'numeric', timeZone: 'UTC' });
}

function shown({ monthsAgo, ...update }: ClinicalUpdate) {
  return { ...update, date: monthBefore(monthsAgo) };
}

/** As a list shows it. */
function briefly(update: ClinicalUpdate) {
  const { id, title, specialty, date, primary_category, impact_level, action_urgency, evidence_type, bottom_line } =
    shown(update);
  const { is_sponsored, sponsor_name, ad_content_html } = update;
  const sponsor = { is_sponsored, sponsor_name, ad_content_html };
  return { id, title, specialty, date, primary_category, impact_level, action_urgency, evidence_type, bottom_line, ...sponsor };
}

/** The feed of clinical updates, for whoever is signed in. */
export default ((app, state) => {
  app.get<{ Querystring: FeedQuery }>('/api/whats-new/filter', (request) => {
    state.sessions.bearerOf(request);
    const { specialty, category, page, limit } = request.query;
    const found = feed.filter(
      (update) =>
        (!specialty || specialty === forEverybody || update.specialty === specialty) &&
        (!category || update.primary_category === category),
    );
    const size = Math.min(100, Math.max(1, Number(limit) || 20));
    // The index just past the page: page 3 with size 20 gives 60, so items 40 to 59 are returned,
    // and hasMore is true only if more than 60 were found.
    const end = Math.max(1, Number(page) || 1) * size;
    return { items: found.slice(end - size, end).map(briefly), total: found.length, hasMore: end < found.length };
  });

  app.get<{ Params: { id: string } }>('/api/whats-new/detail/:id', (request, reply) => {
    state.sessions.bearerOf(request);
    const update = feed.find(({ id }) => id === request.params.id);
    return update ? { item: shown(update) } : reply.status(404).send({ success: false, error: 'No such update' });
  });

  app.get('/api/whats-new/specialty-counts', (request) => {
    state.sessions.bearerOf(request);
    const names = [...new Set(feed.map(({ specialty }) => specialty))];
    const counts = names.map((specialty) => ({
      specialty,
      count: feed.filter((update) => update.specialty === specialty).length,
    }));
    return { counts: [...counts, { specialty: forEverybody, count: feed.length }] };
  });
}) satisfies Area;
