/** Texts of the invitations and the wallet; loaded with them. */
export const referralTexts = {
  titles: { intro: 'دعوت دوستان', invite: 'لینک و کد دعوت', wallet: 'کیف پول من' },
  back: 'بازگشت',
  toman: 'تومان',

  earn: 'از دعوت دوستان درآمد بگیرید',
  benefits: [
    { icon: 'wallet-outline', text: 'جایزه در کیف پول شما ذخیره می‌شود و قابل برداشت نقدی است.' },
    { icon: 'cart-outline', text: 'می‌توانید موجودی کیف پول را در خرید بعدی هم خرج کنید.' },
    { icon: 'share-social-outline', text: 'لینک و کد دعوت شخصی‌تان را همین‌جا کپی و ارسال کنید.' },
  ],
  loading: 'در حال بارگذاری…',
  showInvite: 'مشاهده لینک و کد دعوت',
  showWallet: 'کیف پول من',

  rewardOff: 'جایزهٔ دعوت فعلاً غیرفعال است.',
  codeField: 'کد دعوت شما',
  linkField: 'لینک دعوت',
  copy: 'کپی',
  codeCopied: 'کد دعوت',
  linkCopied: 'لینک دعوت',
  // The label goes in front unchanged: codeCopied gives «کد دعوت کپی شد». A label therefore has to
  // be a bare name without a verb of its own.
  copied: (label: string) => `${label} کپی شد`,
  copyFailed: 'کپی انجام نشد',
  share: 'اشتراک‌گذاری دعوت',
  shareTitle: 'دعوت به تالورا',
  // Builds three lines: the invitation, the link, then the code with its caption. The link has a
  // line to itself, so that no right-to-left word stands beside the left-to-right address. Both
  // arguments are strings, so the compiler does not notice when they are swapped: the link comes
  // first.
  shareText: (link: string, code: string) => `با لینک دعوت تالورا ثبت‌نام کنید:\n${link}\nکد دعوت: ${code}`,
  figures: { invited: 'دعوت‌شده‌ها', bought: 'خرید کرده‌اند', earned: 'جایزه (تومان)' },
  invitedPeople: 'افراد دعوت‌شده',
  nobodyYet: 'هنوز کسی از لینک شما استفاده نکرده است.',
  hasBought: 'خرید کرد',
  hasJoined: 'ثبت‌نام کرد',

  balance: 'موجودی کیف پول',
  transactions: 'تراکنش‌ها',
  noTransactions: 'هنوز تراکنشی ثبت نشده است.',
  withdrawals: 'درخواست‌های برداشت',
  noWithdrawals: 'درخواست برداشتی ثبت نشده است.',
} as const;
