import { Note } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';
import { isJPLocale } from '@/utils/text';

/** Says that a fuller profile earns coupons, which exist only in Japan. */
export function CouponHint() {
  const isJapanese = useStore(({ auth }) => isJPLocale(auth.user?.locale ?? ''));
  return isJapanese && <Note>{t('couponDescriptionTxt')}</Note>;
}
