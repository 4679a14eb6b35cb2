/*
 * Offers the list of expertises for completion and stores the profile that a signed-in person
 * fills in. Both routes draw on the same list: the second accepts only an expertise id that occurs
 * in it.
 */
import { foldText } from '../../src/app/core/text/fold-text.ts';
import { expertises } from '../people/expertises.ts';
import { localPhone } from '../people/people.ts';
import type { Area } from '../service.ts';

interface ProfileBody {
  token?: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  expertiseId?: string;
}

const clean = (text: unknown) => String(text ?? '').trim();

export default ((app, { people, sessions }) => {
  app.get<{ Querystring: Record<string, string | undefined> }>('/admin/expertise/autoComplete', ({ query }) => {
    const wanted = foldText(query['filter[value]'] ?? '');
    return expertises.filter(({ title }) => foldText(title).includes(wanted));
  });

  app.post<{ Body: ProfileBody | null }>('/cursor/completeProfile', ({ body }) => {
    const person = sessions.personOf({ token: body?.token });
    const phone = localPhone(clean(body?.phone));
    const expertise = expertises.find(({ _id }) => _id === clean(body?.expertiseId));
    const [firstName, lastName] = [clean(body?.firstName), clean(body?.lastName)];
    if (!firstName || !lastName || !phone || !expertise) {
      return { success: false, persionError: 'همه مشخصات را کامل کنید.' };
    }
    // An owner whose number equals this person's current one is no conflict, so accounts that
    // already share a number can keep it.
    if (people.ownersOf(phone).some((owner) => owner !== person && owner.phone !== person.phone)) {
      return { success: false, persionError: 'این شماره موبایل به حساب دیگری تعلق دارد.' };
    }
    // Writes into the person object itself, and only after all the checks, so a refused request
    // leaves the old profile whole. The name is copied from the expertise list, not taken from the
    // request.
    Object.assign(person, { firstName, lastName, phone, expertiseId: expertise._id, expertiseName: expertise.title });
    const { id, expertiseId, expertiseName } = person;
    return { success: true, user: { id, firstName, lastName, phone, expertiseId, expertiseName } };
  });
}) satisfies Area;
