/*
 * Holds the list of to-dos, the search among them and the mutations that change them. The list
 * query selects whole to-dos through the fragment, while the search returns just ids and the
 * number of pages.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

export const todoFragment = graphql(`
  fragment todo on Todo {
    id name desc priority dueAt overdue overdueDays completedAt
    priorityLabel { ...label }
    creator { id name }
    images { ...attachmentSimple }
    assignments { employee { id name } }
  }
`);

/** The list of to-dos, which begins with those that are open. */
export const fetchTodoList = query({
  document: graphql(`
    query todoList {
      todos @narrowed {
        nodes { ...todo }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Starting values: the first twenty open to-dos, the newest first.
  variables: () => ({ page: 1, perPage: 20, completed: false, orderBy: newestFirst }),
  pages: 'todos',
});

/** The to-dos that a text finds among those that are done, or among those that are open. */
export const findTodos = query({
  property: 'found',
  document: graphql(`
    query findTodos($perPage: Int, $completed: Boolean, $nameOrDescOrAssigneesNameCont: String) {
      todos(
        perPage: $perPage, completed: $completed, nameOrDescOrAssigneesNameCont: $nameOrDescOrAssigneesNameCont
      ) {
        nodes { id }
        pageInfo { totalPages }
      }
    }
  `),
  start: 'onDemand',
});

/**
 * Selects the id of the new to-do, so the caller can go on with it.
 */
export const createTodo = mutation('createTodo', 'todo { id }');

export const updateTodo = mutation('updateTodo');

export const assignTodo = mutation('assignTodo');

export const deleteTodo = mutation('deleteTodo');

/**
 * useOpenTodos counts anew on the event updateTodoBadge, which whoever toggles a to-do has to
 * emit.
 */
export const toggleTodo = mutation('toggleTodo');
