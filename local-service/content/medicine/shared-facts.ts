/** Limits and doses that several pages print. Each stands here once, so that no two pages can differ on it. */

/** In ketoacidosis: below it potassium is given first, because insulin lowers it further. */
export const potassiumBeforeInsulin = '3.5 mmol/L';

/** From this potassium on the treatment cannot wait, whatever the ECG shows. */
export const dangerousPotassium = '6.5 mmol/L';

/** The rise of creatinine within two days that counts as acute kidney injury. */
export const creatinineOfInjury = '26.5 µmol/L (0.3 mg/dL)';

/** After an ischaemic stroke the pressure is left alone up to these limits. */
export const strokePressure = { untreated: '220/120 mmHg', beforeThrombolysis: '185/110 mmHg' } as const;

/** As many canisters of salbutamol in a year mean that asthma is out of control. */
export const relieversPerYear = 3;

export const prednisoloneInAsthma = '40 to 50 mg by mouth once daily for 5 to 7 days';

export const clopidogrelAfterMinorStroke = '300 mg once, then 75 mg once daily, beside aspirin for 21 days';

export const dapagliflozinPause = 'three days before an operation, and on days when the patient is ill or cannot eat';

export const lithiumChecks =
  'level 12 hours after a dose, each week at first, then every 3 months; TSH, calcium and creatinine every 6 months.';

/** Where pneumonia is treated, by points of CURB-65. */
export const careByCurb65 = {
  0: 'Usually treated at home',
  2: 'Hospital, often briefly',
  3: 'Severe: hospital',
  4: 'Severe: hospital; consider intensive care',
} as const;

/** Methotrexate harms a child whose mother or father took it in this time. */
export const noMethotrexateIn = 'pregnancy, and six months before it in women, three in men';
