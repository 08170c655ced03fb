import { Note } from '@/components/Form';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/use';
import { isJPLocale } from '@/utils/text';

/** Why it is worth telling more of the team; there are coupons in Japan only. */
export function CouponHint() {
  const isJapanese = useStore(({ auth }) => isJPLocale(auth.user?.locale ?? ''));
  return isJapanese && <Note>{t('couponDescriptionTxt')}</Note>;
}
