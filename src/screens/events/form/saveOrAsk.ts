import type { Walker } from '@/screens/kit/screen';

/** SAVE for both event forms: the first time that an event is for followers, `FollowersPop` asks first. */
export function saveOrAsk({ actions, getState }: Walker, save: () => unknown) {
  const { isShowedPublishSettingPop, formData } = getState().event;
  if (isShowedPublishSettingPop || formData.publishLevel !== 'fan') save();
  else actions.setPublishSettingModalVisible(true);
}
