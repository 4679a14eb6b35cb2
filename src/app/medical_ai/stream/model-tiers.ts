export interface MedicalAiModelTier {
  id: string;
  label: string;
  description: string;
}

/** In the order offered. */
export const modelTierOptions: readonly MedicalAiModelTier[] = [
  { id: 'auto', label: 'خودکار', description: 'انتخاب هوشمند بر اساس نوع سؤال' },
  { id: 'fast', label: 'سریع', description: 'پاسخ سریع‌تر — مناسب سؤالات ساده' },
  { id: 'standard', label: 'استاندارد', description: 'تعادل بین سرعت و دقت' },
  { id: 'advanced', label: 'پیشرفته', description: 'بیشترین دقت — مناسب موارد پیچیده' },
];

/** A stored choice, or the first tier when it is none. */
export const tierOf = (id: string | null) => modelTierOptions.find((tier) => tier.id === id?.trim()) ?? modelTierOptions[0];
