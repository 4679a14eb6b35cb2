/*
 * Builds the invitation and wallet figures for the person whose session token is sent. Nothing is
 * stored here: each call computes the invitations, transactions and balance from the person's id
 * and join date, and a new person gets empty lists.
 */
import { nameOf, type Person } from '../people/person.ts';
import type { Area } from '../service.ts';

const day = 86_400_000;
const reward = 50_000;

/** People who came by somebody's link: some have bought something since, which is what the reward is for. */
function invitedBy({ id, joinedAt }: Person) {
  // Makes three entries from the id with its first one, two or three characters cut off. They join
  // 9, 18 and 27 days before the person, and the second has no reward.
  return [1, 2, 3].map((place) => {
    const rewarded = place !== 2;
    const { firstName, lastName } = nameOf(id.slice(place));
    return {
      name: `${firstName} ${lastName}`,
      joinedAt: new Date(joinedAt.getTime() - place * 9 * day).toISOString(),
      rewarded,
      rewardAmount: rewarded ? reward : 0,
    };
  });
}

function walletOf(person: Person) {
  const invited = person.isNew ? [] : invitedBy(person);
  const rewards = invited.filter(({ rewarded }) => rewarded);
  const credits = rewards.map(({ joinedAt, rewardAmount }) => ({
    typeLabel: 'جایزهٔ دعوت',
    createdAt: joinedAt,
    amount: rewardAmount,
  }));
  const bought = new Date(person.joinedAt.getTime() - 2 * day).toISOString();
  const debits = person.isNew ? [] : [{ typeLabel: 'پرداخت خرید', createdAt: bought, amount: -30_000 }];
  // For a person who is not new, the two rewards of 50,000 and the purchase of -30,000 add up to a
  // balance of 70,000, which is below minWithdraw. With no transactions the sum is 0.
  const transactions = [...debits, ...credits];
  const code = person.id.slice(0, 6).toUpperCase();
  return {
    ok: true,
    referral: {
      enabled: !person.isStaff,
      code,
      link: `https://www.talvora.example/invite/${code}`,
      rewardType: 'amount',
      rewardValue: reward,
      totalInvited: invited.length,
      totalRewarded: rewards.length,
      totalEarned: rewards.length * reward,
      invited,
    },
    wallet: {
      balance: transactions.reduce((sum, { amount }) => sum + amount, 0),
      minWithdraw: 100_000,
      transactions,
      withdrawals: [],
    },
  };
}

export default ((app, { sessions }) => {
  app.post<{ Body: { token?: string } | null }>('/cursor/referralWallet', ({ body }) => {
    const person = sessions.find(body?.token)?.person;
    return person ? walletOf(person) : { ok: false, persionError: 'نشست شما پایان یافته است. دوباره وارد شوید.' };
  });
}) satisfies Area;
