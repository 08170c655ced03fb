import type { ScreenContext } from '@/navigation/screen';

/** SAVE for both event forms: the first time that an event is for followers, `FollowersPop` asks first. */
export function saveOrAsk({ actions, getState }: ScreenContext, save: () => unknown) {
  const { isShowedPublishSettingPop, formData } = getState().event;
  if (isShowedPublishSettingPop || formData.publishLevel !== 'fan') save();
  else actions.setPublishSettingModalVisible(true);
}
