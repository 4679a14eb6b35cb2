/*
 * Renders one complete HTML page: the details of the person whose session token is in the address,
 * or a note that the session has ended. The route finds the session, panelOf turns the person into
 * rows, and the style is written into the page, so it needs no further files.
 */
import type { Person } from '../people/person.ts';
import type { Area } from '../service.ts';

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/**
 * Replacing in one pass keeps the ampersand of a new entity from being escaped again. Single
 * quotes stay as they are, so the result belongs in element text or in double-quoted attributes.
 */
const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => signs[sign]);

const style = `
  :root { color-scheme: light dark; --page: #f4f6f3; --card: #fff; --ink: #17211c; --quiet: #526059; --line: #e2e7e2; --brand: #1a7a50; }
  @media (prefers-color-scheme: dark) {
    :root { --page: #0e1412; --card: #171f1c; --ink: #e7eee9; --quiet: #a9b8b0; --line: #2a3631; --brand: #8fdcb5; }
  }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: var(--page); color: var(--ink); font: 16px/1.8 Vazirmatn, Tahoma, system-ui, sans-serif; }
  main { box-sizing: border-box; width: min(460px, 100% - 32px); padding: 28px; border: 1px solid var(--line); border-radius: 20px; background: var(--card); }
  h1 { margin: 0; font-size: 22px; }
  p { margin: 4px 0 20px; color: var(--quiet); }
  dl div { display: flex; justify-content: space-between; gap: 16px; padding: 10px 0; border-top: 1px solid var(--line); }
  dt { color: var(--quiet); }
  dd { margin: 0; font-weight: 700; }
  a { color: var(--brand); font-weight: 700; }`;

function panelOf({ firstName, lastName, username, phone, expertiseName }: Person): string {
  const rows = [
    ['نام', `${firstName} ${lastName}`.trim()],
    ['نام کاربری', username],
    ['شماره موبایل', phone],
    ['تخصص', expertiseName],
  ];
  // An empty value shows as a dash. The bdi element keeps a Latin user name or a phone number from
  // being reordered by the right-to-left text around it. The labels are fixed texts and go in
  // unescaped.
  return rows.map(([name, value]) => `<div><dt>${name}</dt><dd><bdi>${escape(value || '—')}</bdi></dd></div>`).join('');
}

/** The maker's web site, as far as the app leads there: the user's panel, opened with the session's token. */
export default ((app, { sessions }) => {
  app.get<{ Querystring: { token?: string } }>('/dashboard/token', ({ query }, reply) => {
    const person = sessions.find(query.token)?.person;
    const said = person
      ? `<p>این صفحه روی همین رایانه به جای سایت تالورا پاسخ می‌دهد.</p><dl>${panelOf(person)}</dl>`
      : '<p>نشست شما پایان یافته است. در برنامه دوباره وارد شوید.</p>';
    // The address carries the token, so no-referrer keeps it from travelling on with links that
    // are followed from here, and no-store keeps the personal details out of caches.
    return reply
      .status(person ? 200 : 401)
      .headers({ 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store', 'referrer-policy': 'no-referrer' })
      .send(
        `<!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width">` +
          `<title>پنل کاربری</title><style>${style}</style><main><h1>پنل کاربری</h1>${said}<a href="/home">بازگشت به برنامه</a></main></html>`,
      );
  });
}) satisfies Area;
