/*
 * Shows suggested people as tiles that work as checkboxes. It keeps no state of its own: the
 * parent passes in the selection, and each press hands back a complete new list instead of
 * changing the old one.
 */
import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { type FollowerCandidate, pictureOf } from '@/screens/shared/followers/people';
import { styles, useTheme } from '@/theme/theme';

/**
 * People are told apart by email, which is also the React key, so emails in data have to be
 * unique; names may repeat.
 */
interface SelectProps {
  data: FollowerCandidate[];
  selectedList: FollowerCandidate[];
  updateList: (selected: FollowerCandidate[]) => void;
}

/** A grid of suggested people to pick from. */
export function SelectInviteFollowerView({ data, selectedList, updateList }: SelectProps) {
  const s = useStyles();
  const { mainText } = useTheme();
  return (
    <>
      <View style={s.grid}>
        {data.map((person) => {
          // The selection without this person serves twice: as the result of unticking, and to
          // find out whether the person is ticked. With three picked, a ticked person leaves two
          // others, and 2 < 3; an unticked one leaves all three.
          const others = selectedList.filter(({ email }) => email !== person.email);
          const isSelected = others.length < selectedList.length;
          return (
            <Pressable
              key={person.email}
              role="checkbox"
              aria-checked={isSelected}
              style={[s.tile, isSelected && s.selected]}
              onPress={() => updateList(isSelected ? others : [...others, person])}
            >
              <Avatar size={56} picture={pictureOf(person)} />
              <Text numberOfLines={1} style={s.name}>
                {person.name}
              </Text>
              <Text style={s.label}>{person.label}</Text>
              {isSelected && <Icon name="close" size={18} color={mainText} style={s.close} />}
            </Pressable>
          );
        })}
      </View>
      <Button type="flat" text="followerWelcomeSlide.selectFollowers.selectAll" onPress={() => updateList(data)} />
    </>
  );
}

/**
 * Two tiles of 48% fit in a row, and the remaining 4% becomes the space between them.
 */
const useStyles = styles((colors) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  tile: {
    width: '48%',
    alignItems: 'center',
    gap: 4,
    padding: 12,
    borderRadius: 8,
    borderWidth: 2,
    borderColor: colors.divider,
  },
  selected: { borderColor: colors.mainColor, backgroundColor: colors.followerInviteSelectColor },
  name: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  label: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: colors.secondaryText },
  close: { position: 'absolute', top: 6, right: 6 },
}));
