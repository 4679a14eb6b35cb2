/** What interacts with the library's medicines without having a page of its own. */
export const others = [
  'Activated charcoal',
  'Alcohol',
  'Antacids',
  'Apomorphine',
  'Azathioprine',
  'Calcium tablets',
  'Carbamazepine',
  'Carvedilol',
  'Ciclosporin',
  'Clarithromycin',
  'Contraceptive pills',
  'Co-trimoxazole',
  'Diltiazem',
  'Dinoprostone',
  'Disulfiram',
  'Ergotamine',
  'Erythromycin',
  'Fluoxetine',
  'Gabapentin',
  'Gentamicin',
  'Glibenclamide',
  'Grapefruit',
  'Iodine contrast',
  'Isotretinoin',
  'Ketoconazole',
  'Linezolid',
  'Live vaccines',
  'MAO inhibitors',
  'Mercaptopurine',
  'Meropenem',
  'Methadone',
  'Metoclopramide',
  'Muscle relaxants',
  'Paroxetine',
  'Phenytoin',
  'Pregabalin',
  'Propranolol',
  'Rilpivirine',
  'Ritonavir',
  'Sacubitril-valsartan',
  'Sildenafil',
  'Simvastatin',
  'Spinal anaesthesia',
  'Tadalafil',
  'Theophylline',
  'Thiazides',
  'Tizanidine',
  'Tramadol',
  'Tricyclic antidepressants',
  'Trimethoprim',
  'Verapamil',
] as const;

export const betaBlockers = ['Bisoprolol', 'Metoprolol', 'Labetalol', 'Carvedilol', 'Propranolol'];
/** They relax arteries and leave the heart’s own rhythm alone. */
export const arteryOpeners = ['Amlodipine', 'Nifedipine'];
/** They slow the passage from atria to ventricles. */
export const pulseSlowers = ['Verapamil', 'Diltiazem'];
export const factorXaBlockers = ['Apixaban', 'Rivaroxaban', 'Edoxaban'];
export const directAnticoagulants = [...factorXaBlockers, 'Dabigatran'];
export const anticoagulants = [...directAnticoagulants, 'Warfarin', 'Enoxaparin'];
export const plateletBlockers = ['Aspirin', 'Clopidogrel'];
export const angiotensinBlockers = ['Enalapril', 'Losartan'];
export const steroids = ['Prednisolone', 'Hydrocortisone'];
/** They make the liver break other medicines down faster. */
export const inducers = ['Rifampicin', 'Carbamazepine', 'Phenytoin'];
/** They lengthen the QT interval, some more than others. */
export const qtLengtheners = ['Azithromycin', 'Ciprofloxacin', 'Clarithromycin', 'Fluconazole', 'Haloperidol', 'Ondansetron'];
