// The least that this stack can show: what the app is measured against. A touch of its one word shows a list.
import { registerRootComponent } from 'expo';
import { createElement, useState } from 'react';
import { FlatList, Text } from 'react-native';

const rows = Array.from({ length: 500 }, (_, i) => `Row ${i}`);
const renderItem = ({ item }) => createElement(Text, { style: { padding: 16 } }, item);

registerRootComponent(() => {
  const [isOpen, setOpen] = useState(false);
  if (isOpen) return createElement(FlatList, { data: rows, renderItem, keyExtractor: (row) => row });
  return createElement(Text, { role: 'button', onPress: () => setOpen(true) }, 'Bare');
});
